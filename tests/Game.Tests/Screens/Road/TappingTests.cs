using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Game.Tests.Screens;

/// <summary>
/// Whoever taps on and on at one place, be the hand steady or not, spends nothing of what comes up there. Whoever looks and
/// presses once is served.
/// </summary>
public sealed class TappingTests : PlayedRoad
{
    private const int Taps = 15;

    /// <summary>In pixels. Of a hand that taps in a hurry.</summary>
    private const int MostSlip = 20;

    private static readonly Vector2[] Windows = [new(540, 960), new(1366, 768)];

    private readonly Random random = new(1);

    /// <summary>What is read on each button that spends, or the picture on it.</summary>
    public static TheoryData<string> Spending { get; } =
    ["Play", "Refill", "Play on", "Give up", "Leave", "Buy", "ui/drag-token-part"];

    [Theory]
    [MemberData(nameof(Spending))]
    public void Taps_that_go_on_through_the_arrival_of_a_button_spend_nothing(string button)
    {
        foreach (Vector2 window in Windows)
        {
            (Action open, Button? lead) = Approach(button, window);
            Vector2 leadPlace = lead is null ? default : Hand.PixelOf(lead);
            open();
            Vector2 place = Hand.PixelOf(Game.Find(button));
            foreach (Vector2 tapped in lead is null ? [place] : (Vector2[])[place, leadPlace])
            {
                (open, _) = Approach(button, window);
                string owned = Owned();
                for (int tap = 0; tap < Taps; tap++)
                {
                    if (tap == 2)
                    {
                        open();
                    }

                    Tap(tapped, slip: random.Next(MostSlip));
                    Game.Run(Between(0, 0.7f));
                }

                Assert.Equal((button, tapped, owned), (button, tapped, Owned()));
            }
        }
    }

    [Theory]
    [MemberData(nameof(Spending))]
    public void One_press_after_a_look_is_never_refused(string button)
    {
        (Action open, _) = Approach(button, new Vector2(540, 960));
        open();
        Game.Run(Between(1, 3));
        string before = Owned() + Game.Top;
        Tap(Hand.PixelOf(Game.Find(button)));
        Assert.NotEqual(before, Owned() + Game.Top);
    }

    [Theory]
    [MemberData(nameof(Spending))]
    public void No_button_that_spends_lies_where_the_one_was_that_led_to_it(string button)
    {
        foreach (Vector2 window in Windows)
        {
            (Action open, Button? lead) = Approach(button, window);
            Rect place = lead is null ? default : PlaceOf(lead);
            open();
            Game.Find(button);
            foreach (SpendingButton found in Host.Current.Scenes.FindAll<SpendingButton>())
            {
                if (found.IsRunning && found != lead)
                {
                    Assert.Equal(0, PlaceOf(found).Overlap(place).Width * PlaceOf(found).Overlap(place).Height);
                }
            }
        }
    }

    /// <summary>From the lower edge of the one to the upper edge of the other it isn't far.</summary>
    [Fact]
    public void Nor_is_play_right_after_the_choice_of_a_booster()
    {
        Inventory.SetOwned(BoosterType.DiscoBooster, 1);
        OpenPreGame();
        Rect booster = PlaceOf(Game.Find("board/disco-ball"));
        Rect play = PlaceOf(Game.Find("Play"));
        Tap(Hand.PixelOf(new Vector3(booster.Center.X, booster.Bottom + 0.1f, 0)));
        Game.Run(0.3f);
        Tap(Hand.PixelOf(new Vector3(booster.Center.X, play.Top - 0.1f, 0)));
        WaitForBoard();
        Assert.Equal(0, Inventory.OwnedCount(BoosterType.DiscoBooster));
    }

    /// <summary>In world units.</summary>
    private static Rect PlaceOf(Button button)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        button.Object.Get<UiBox>()!.GetWorldCorners(corners);
        Vector3 size = corners[2] - corners[0];
        return new Rect(corners[0].X, corners[0].Y, size.X, size.Y);
    }

    private static string Owned() =>
        $"{VxPlayerSettings.instance.walletManager.CurrencyCount(CurrencyType.diamonds)} stars, {string.Join(", ", Ledger.Owned())}";

    private float Between(float least, float most) => least + (random.NextSingle() * (most - least));

    private void Tap(Vector2 pixel, int slip = 0)
    {
        Host.Current.Input.Press(0, pixel);
        Game.Run(0.1f);
        Host.Current.Input.Release(0, pixel + new Vector2(slip, 0));
        Game.Run(0.1f);
    }

    /// <summary>Brings a new game to where that button comes up next: how, and by which other button, if by one.</summary>
    private (Action Open, Button? Lead) Approach(string button, Vector2 window)
    {
        Restart();
        Host.Current.ScreenSize = window;
        SetCoins(5000);
        VxPlayerSettings.instance.walletManager.SetCurrency(CurrencyType.diamonds, 5);
        Lives = button == "Refill" ? 0 : 5;
        switch (button)
        {
            case "Play":
                return By("Level 1");
            case "Refill":
                OpenPreGame();
                return By("Play");
            case "ui/drag-token-part":
                Game.Press("Garage");
                Game.Until("the car is there", () => Game.Reads("Tasks"));
                return By("Tasks");
            case "Buy":
                StartLevel();
                return By("board/power-hammer");
            case "Leave":
                StartLevel();
                MakeAMove();
                Game.Press("ui/pause");
                return By("ui/home");
            default:
                StartLevel();
                MakeAMove();
                return (() => Game.Board.Match3GameCallback_OnGameOutOfMoves(new() { game = Playing }), null);
        }
    }

    private (Action, Button) By(string name)
    {
        Button lead = Game.Find(name);
        return (() => lead.Clicked!(), lead);
    }
}
