using System.Numerics;
using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Payments;
using Corvella.Persistence;
using Corvella.Screens;
using VxMatch3;

namespace Corvella.Game.Tests.Screens;

/// <summary>
/// Somebody who plays a shipped level when a button comes up that costs something. Either the hand plays on as if nothing had
/// come, or the player stops and looks.
/// </summary>
public sealed class StrayHand : IDisposable
{
    public const string Escape = "Escape";
    public const string Shop = "Shop";

    private const float SecondsToFind = 0.4f;
    private const float SecondsOfBlindness = 1.4f;
    private const double MostSeconds = 60;
    private const double MostSecondsToInsist = 20;

    private static readonly Vector2[] Windows = [new(540, 960), new(1366, 768)];

    private readonly HeadlessHost host;
    private readonly Random random;
    private readonly Hand hand;

    /// <summary>Looks on until the pieces rest, and presses soon after.</summary>
    private readonly bool isPatient;

    /// <summary>Seconds from one press to the next.</summary>
    private readonly float rhythm;

    private double lastBeat;

    /// <param name="seed">Of the level, the boards, the window and the hand.</param>
    public StrayHand(int seed)
    {
        random = new Random(seed);
        host = new HeadlessHost(seed) { ScreenSize = Windows[seed % Windows.Length] };
        hand = new Hand(host.Step);
        isPatient = random.Next(2) == 0;
        rhythm = Between(0.15f, isPatient ? 0.9f : 1.6f);
        GameAssets.DefineIn(host.Assets);
        MainScene.DefineIn(host.Scenes, Task.CompletedTask);
        host.Scenes.Load(MainScene.Name);
        hand.Wait(2);
        FunctionDefine.Create().SetParent(Screens.Object);
        VxPlayerSettings.instance.walletManager.SetCurrency(CurrencyType.coins, 50_000);
        Match3StagesDB.instance!.stagesPassed = random.Next(10, 40);
    }

    /// <summary>What is read on the buttons; "Escape" gives up, and "Shop" stands for all that is sold there.</summary>
    public static string[] Spending { get; } =
    ["Play on", "Give up", Escape, "Buy", "Refill", "Leave", "Play", "Try again", Shop];

    private static NavigationManager Screens => NavigationManager.instance!;

    /// <summary>In play, with nothing over it.</summary>
    private static Match3Game? Board =>
        BuyPowerupDialog.instance is { IsRunning: false }
        && Screens.CurrentScreen!.Get<GameScreen>()?.stageState.currentGameProgress is { isDone: false, game: var game }
            ? game
            : null;

    private double Now => host.Clock.UnscaledTime;

    /// <summary>
    /// True when the hand has spent something by the way. What comes up in play lies over the very piece that it means; who was
    /// led there by a button is impatient, and presses on at the same place.
    /// </summary>
    public bool Strays(string name)
    {
        Button button = Arrive(name);
        Func<bool> isSpent = Watch(name);
        Vector2 lead = host.Input.Pointers[0].Position;
        bool isLed = button is not SpendingButton { ComesUnasked: true };
        for (double end = Now + SecondsOfBlindness; !isSpent() && button.IsRunning && Now < end; )
        {
            Beat(() =>
            {
                if (Now < end)
                {
                    Press(name, isLed ? lead : Hand.PixelOf(button), Slip());
                }
            });
        }

        return isSpent();
    }

    /// <summary>How often somebody presses who reads what has come, and then presses steadily, and how long that takes.</summary>
    /// <param name="name">The button.</param>
    /// <param name="reading">Seconds until the first press.</param>
    /// <param name="pause">Seconds from each press to the next.</param>
    public (int Presses, double Seconds) Insist(string name, float reading, float pause)
    {
        Button button = Arrive(name);
        Func<bool> isSpent = Watch(name);
        double arrival = Now;
        int presses = 0;
        while (!isSpent() && Now < arrival + MostSecondsToInsist)
        {
            hand.Wait((float)(arrival + reading + (presses * pause) - Now));
            Press(name, Hand.PixelOf(button), slip: Vector2.Zero);
            presses++;
        }

        return (presses, Now - arrival);
    }

    public void Dispose() => host.Dispose();

    private static List<Button> FindAll(string name) =>
        Host
            .Current.Scenes.FindAll<Button>()
            .FindAll(button =>
                button.IsRunning
                && (
                    name == Shop
                        ? button.Object.Get<ShopOffer>() is not null
                        : Hand.NameOf(button) == (name == Escape ? "Give up" : name)
                )
            );

    private static Func<bool> Watch(string name)
    {
        bool isSpent = false;
        foreach (Button button in FindAll(name))
        {
            Action clicked = button.Clicked!;
            button.Clicked = () =>
            {
                isSpent = true;
                clicked();
            };
        }

        SceneObject? screen = Screens.CurrentScreen;
        return () => isSpent || (name == Escape && screen != Screens.CurrentScreen);
    }

    private float Between(float least, float most) => least + (random.NextSingle() * (most - least));

    /// <summary>None for a tap; else a swipe over half a piece or a whole one.</summary>
    private Vector2 Slip() =>
        random.Next(2) == 0 ? Vector2.Zero : new Vector2(Between(0.05f, 0.1f) * Math.Min(host.ScreenSize.X, 540), 0);

    private void Press(string name, Vector2 place, Vector2 slip)
    {
        if (name == Escape)
        {
            PressEscape();
        }
        else
        {
            hand.Drag(steps: 2, place, place + slip);
        }
    }

    private void PressEscape()
    {
        host.Input.PressBack();
        host.Step();
    }

    /// <summary>Presses when the rhythm is due, or a little before, unless another screen comes up first.</summary>
    private void Beat(Action press)
    {
        SceneObject? screen = Screens.CurrentScreen;
        float wait = rhythm * Between(0.9f, 1);
        double latest = Now + 5;
        while (Now < lastBeat + wait && screen == Screens.CurrentScreen)
        {
            host.Step();
            if (isPatient && Now < latest && Board is { isBoardFullySettled: false })
            {
                lastBeat = Now;
            }
        }

        if (screen == Screens.CurrentScreen)
        {
            lastBeat = Now;
            press();
        }
    }

    /// <summary>Plays until the button is there.</summary>
    private Button Arrive(string name)
    {
        switch (name)
        {
            case "Play":
                Lead("Level ");
                break;
            case "Refill":
                EnergyManager.instance.ownedPlayCoins = 0;
                Lead("Level ");
                Lead("Play");
                break;
            case Shop:
                Lead("Button Shop");
                break;
            case "Try again":
                string end = isPatient ? "Leave" : "Give up";
                _ = Arrive(end);
                hand.Wait(2);
                Lead(end);
                break;
            case "Buy":
                PowerupsDB.instance!.powerups.ForEach(static powerup => powerup.ownedCount = 0);
                StartLevel();
                Until("The end of the lesson", () => !Board!.isTutorialActive, PlayOn);
                Lead("Powerup");
                break;
            case "Leave":
                StartLevel();
                if (isPatient)
                {
                    Lead("Pause");
                    Lead("Button ui/home");
                }
                else
                {
                    PressEscape();
                }

                break;
            default:
                StartLevel();
                LeaveOneMove();
                break;
        }

        Until(name, () => FindAll(name).Count > 0, PlayOn);
        return FindAll(name)[0];
    }

    private static void LeaveOneMove()
    {
        GameScreen.StageState stage = Screens.GetObject<GameScreen>()!.stageState;
        stage.currentGameProgress!.game.board.additionalMoves -= stage.MovesRemaining - 1;
    }

    private void StartLevel()
    {
        Lead("Level ");
        Lead("Play");
        Until("A first move", static () => Board is { hasPlayedAnyMoves: true }, PlayOn);
    }

    /// <summary>Presses the button that opens what is wanted, once it can be reached.</summary>
    private void Lead(string button)
    {
        hand.Wait(SecondsToFind);
        Until(button, () => hand.Press(button), PlayOn);
        lastBeat = Now;
    }

    private void Until(string what, Func<bool> isSo, Action meanwhile)
    {
        for (double end = Now + MostSeconds; !isSo(); meanwhile())
        {
            if (Now > end)
            {
                throw new InvalidOperationException($"{what} doesn't come on {Screens.CurrentScreen!.Name}.");
            }
        }
    }

    private void PlayOn()
    {
        if (Board is { gameStarted: true } game)
        {
            Beat(() => Play(game));
        }
        else if (TalkingDialog.instance is { isActive: true, IsRunning: true })
        {
            hand.Tap(host.ScreenSize / 2);
        }
        else
        {
            host.Step();
        }
    }

    /// <summary>A swipe that makes a move if there is one, else a swipe or a tap anywhere.</summary>
    private void Play(Match3Game game)
    {
        List<Slot> cells = game.board.sortedSlotsUpdateList;
        Vector2 from = Hand.PixelOf(game, cells[random.Next(cells.Count)].position);
        Vector2 to = from + Slip();
        if (BoardReport.Rests(game) && BoardReport.Swaps(game) is { Count: > 0 } swaps && random.Next(3) > 0)
        {
            (IntVector2 first, IntVector2 second) = swaps[random.Next(swaps.Count)];
            (from, to) = (Hand.PixelOf(game, first), Hand.PixelOf(game, second));
        }

        hand.Drag(steps: 2, from, to);
    }
}
