using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using Corvella.Screens;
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
    [InlineData("Play", 0.5f)]
    [InlineData("Leave", 0.5f)]
    [InlineData("ui/drag-token-part", 0.7f)]
    [InlineData("Play on", 1.2f)]
    [InlineData("Give up", 1.2f)]
    [InlineData("Buy", 1.8f)]
    [InlineData("Refill", 1.8f)]
    public void A_button_soon_has_its_colour_and_is_pale_until_then(string button, float mostSeconds)
    {
        (Action open, Button? lead) = Approach(button, new Vector2(540, 960));
        Game.Run(2);
        if (lead is null)
        {
            open();
        }
        else
        {
            Tap(Hand.PixelOf(lead));
        }

        SpendingButton found = Awaited(button);
        for (float seconds = 0; !found.IsInteractable; seconds += 1f / GameClock.StepsPerSecond)
        {
            Assert.True(seconds < mostSeconds);
            Assert.True(!found.ComesUnasked || IsPale(found));
            Game.Run(1f / GameClock.StepsPerSecond);
        }

        Assert.False(IsPale(found));
    }

    /// <summary>Presses again at once, and then looks why nothing happens.</summary>
    [Theory]
    [InlineData("Play on")]
    [InlineData("Give up")]
    [InlineData("Buy")]
    [InlineData("Refill")]
    public void Whoever_presses_too_soon_and_again_is_served_a_moment_later(string button)
    {
        (Action open, _) = Approach(button, new Vector2(540, 960));
        open();
        Vector2 place = Hand.PixelOf(Awaited(button));
        string before = Owned();
        foreach (float pause in (float[])[0.6f, 0.3f])
        {
            Game.Run(pause);
            Tap(place);
        }

        Assert.Equal(before, Owned());
        Game.Run(0.9f);
        Tap(place);
        Game.Run(0.5f);
        Assert.NotEqual(before, Owned());
    }

    /// <summary>However steadily he presses, and whatever that looks like.</summary>
    [Theory]
    [InlineData(1.1f)]
    [InlineData(1.4f)]
    [InlineData(1.6f)]
    public void Nobody_is_refused_for_ever(float pause)
    {
        (Action open, _) = Approach("Buy", new Vector2(540, 960));
        open();
        Vector2 place = Hand.PixelOf(Awaited("Buy"));
        string before = Owned();
        for (float seconds = 0; seconds < 10; seconds += pause)
        {
            Tap(place);
            Game.Run(pause - 0.2f);
        }

        Assert.NotEqual(before, Owned());
    }

    [Fact]
    public void A_pale_button_leaves_the_missing_price_readable()
    {
        (Action open, _) = Approach("Buy", new Vector2(540, 960));
        SetCoins(0);
        open();
        SceneObject pale = Awaited("Buy").Object;
        Assert.Equal("Missing", pale.Children[^1].Name);
        Assert.Contains(pale.Children, static child => child.Name == "Pale");
    }

    /// <summary>A finger that rests on the screen, and a shop that was open above, hold it back no longer than that.</summary>
    [Fact]
    public void Nothing_keeps_a_button_pale_for_good()
    {
        (Action open, _) = Approach("Play on", new Vector2(540, 960));
        Host.Current.Input.Press(0, new Vector2(270, 480));
        open();
        Game.Run(2);
        SpendingButton button = Awaited("Play on");
        Assert.True(button.IsInteractable);

        Host.Current.Input.Release(0, new Vector2(270, 480));
        CurrencyPurchaseDialog.Open();
        Game.Run(1);
        Game.PressBack();
        Game.Run(0.5f);
        Assert.True(IsPale(button));
        Game.Run(1.5f);
        Assert.True(button.IsInteractable && !IsPale(button));
    }

    [Fact]
    public void Escape_gives_up_only_when_the_button_would()
    {
        (Action open, _) = Approach("Give up", new Vector2(540, 960));
        open();
        for (int press = 0; press < 10; press++)
        {
            Game.Run(Between(0.1f, 1.5f));
            Host.Current.Input.PressBack();
        }

        Assert.Equal("OutOfMovesDialog", Game.Top);
        Game.Run(2);
        Host.Current.Input.PressBack();
        Game.Run(0.1f);
        Assert.NotEqual("OutOfMovesDialog", Game.Top);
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

    private static bool IsPale(SpendingButton button) =>
        button.Object.GetAllInChildren<RectangleMask>().Exists(static mask => mask.Object.Name == "Pale");

    /// <summary>The button that reads so, or shows that picture, as soon as it is there.</summary>
    private SpendingButton Awaited(string button)
    {
        SpendingButton? found = null;
        Game.Until(
            button,
            () =>
                (
                    found = Host
                        .Current.Scenes.FindAll<SpendingButton>()
                        .Find(candidate => candidate.IsRunning && PlayedScreens.Shows(candidate.Object, button))
                )
                    is not null
        );
        return found!;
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
