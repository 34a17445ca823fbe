using System.Numerics;
using Corvella.Cars;
using Corvella.Engine;
using Corvella.Persistence;
using Corvella.Rooms;
using Corvella.Screens;

namespace Corvella.Game.Tests.Journeys;

/// <content>
/// The player works on one room or car until it is finished, starts levels from there, and spends stars as soon as they
/// are enough. Whether a room or a car comes next is left to chance.
/// </content>
public sealed partial class Journey
{
    private bool prefersCar;

    private static Place? NextRoom => RoomsDB.instance.rooms.Find(static room => !room.isPassed);

    private static Place? NextCar => CarsDB.instance.carsList.Find(static car => !car.isPassed);

    private Place? Project => prefersCar ? NextCar ?? NextRoom : NextRoom ?? NextCar;

    /// <summary>Takes a step towards the next purchase; false when the stars buy nothing.</summary>
    private bool Spend()
    {
        DecorateRoomScreen? home = Screens.CurrentScreen!.Get<DecorateRoomScreen>();
        long stars = Wallet.CurrencyCount(CurrencyType.diamonds);
        return Project switch
        {
            null => false,
            RoomsDB.Room when home is null => hand.Press("Home"),
            RoomsDB.Room room when room != RoomsDB.instance.ActiveRoom => hand.Press("Rooms"),
            RoomsDB.Room => BuyItem(home),
            _ when home is not null => hand.Press("Garage"),
            var car when car != CarsDB.instance.Active => hand.Press("Cars"),
            _ => stars >= AssembleCarScreen.StarsAPart && BuyPart(),
        };
    }

    private bool BuyItem(DecorateRoomScreen home)
    {
        VisualObjectBehaviour? item = home.scene!.visualObjectBehaviours.Find(candidate =>
            home.scene.IsBuyable(candidate) && Wallet.CanBuyItemWithPrice(candidate.visualObject.sceneObjectInfo.price)
        );
        if (item is not null && hand.Press("Buy " + item.visualObject.name))
        {
            NotePurchase();
        }

        return item is not null;
    }

    private bool BuyPart()
    {
        if (hand.Press("Tasks"))
        {
            NotePurchase();
        }

        return true;
    }

    private void NotePurchase()
    {
        int wins = Stages.passedStages - diary.WinsWhenAllWasOwned;
        diary.MostWinsForAPurchase = Math.Max(diary.MostWinsForAPurchase, wins);
        diary.WinsWhenAllWasOwned = Stages.passedStages;
    }

    /// <summary>Goes on with a purchase that is under way; false when there is none.</summary>
    private bool Furnish(DecorateRoomScreen home)
    {
        if (home.confirmPurchasePanel is { IsRunning: true, IsOpening: false } panel)
        {
            hand.Drag(steps: 10, Hand.PixelOf(panel.dragButton), Hand.PixelOf(panel.dragTarget));
        }
        else if (home.variationPanel.IsRunning)
        {
            hand.Wait(1);
            hand.Press($"Look {random.Next(1, 4)}");
            hand.Press("Done");
        }

        return home.confirmPurchasePanel.IsRunning || home.variationPanel.IsRunning;
    }

    /// <summary>Does what the workshop waits for; false when the car is free to play with.</summary>
    private bool Work(WorkshopReport? report)
    {
        switch (report)
        {
            case { WaitsFor: "drag", From: var from, To: var to }:
                hand.Drag(steps: 10, from, to);
                break;
            case { WaitsFor: "nut" }:
                hand.Tap(Beside, seconds: 1.1f);
                break;
            case { WaitsFor: "choice" }:
                hand.Press("Done");
                break;
            case { WaitsFor: "spray", From: var can }:
                Spray(can);
                break;
        }

        return report?.WaitsFor != "play";
    }

    /// <summary>One stroke across the car, at another height each time; then the car is turned on.</summary>
    private void Spray(Vector2 can)
    {
        Vector2 window = Host.Current.ScreenSize;
        float height = float.Lerp(0.38f, 0.6f, random.NextSingle());
        hand.Drag(steps: 20, can, window * new Vector2(0.26f, height), window * new Vector2(0.74f, height));
        if (WorkshopReport.Now is { WaitsFor: "spray" })
        {
            hand.Drag(
                steps: 15,
                Beside,
                Beside + new Vector2(window.X * float.Lerp(0.2f, 0.46f, random.NextSingle()), 0)
            );
        }
    }

    /// <summary>Takes the card of what comes next in that list, or leaves a list in which all is done.</summary>
    private void ChoosePlace(CardRowScreen list)
    {
        if (list.IsAnimating)
        {
            return;
        }

        if ((list.GetButton(NextRoom) ?? list.GetButton(NextCar)) is { } card)
        {
            hand.Tap(Hand.PixelOf(card));
        }
        else
        {
            Host.Current.Input.PressBack();
        }

        prefersCar = random.Next(2) == 0;
    }
}
