using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;

namespace VxMatch3;

/// <summary>Celebrates a won level and shows what it brought.</summary>
public sealed partial class WinScreen : UILayer
{
    /// <summary>Seconds in which the board slides away before the ground comes in.</summary>
    private const float BoardTime = 0.2f;

    /// <summary>Seconds until the ground hides the board.</summary>
    private const float CoverTime = 0.5f;
    private const float MinTimeBeforeCanTap = 1.2f;
    private const float CountDelay = 0.95f;
    private const float CountDuration = 0.8f;

    private static readonly Color Night = Color.FromHex("#2A1A5E");

    private readonly Label won = new("", TextStyles.OnCream(62));
    private readonly Label coins = new("", TextStyles.OnCream(46));
    private readonly Label stars = new("", TextStyles.OnCream(46));
    private readonly SceneObject tapContainer;
    private InitArguments arguments = new();
    private float time;

    private WinScreen() =>
        tapContainer = Ui.Node(
            "Tap",
            UiBox.Fill(),
            new Button(Finish) { Sound = static () => VxSoundSystem.Play(VxSoundSystem.SFXType.ButtonPress) },
            Looks.Text("Tap to continue", TextStyles.OnColor(66, Night), UiBox.Middle(900, 100, up: -718))
        );

    public static SceneObject Create()
    {
        WinScreen screen = new();
        return Ui.Node(
            "Win",
            UiBox.Fill(),
            screen,
            new PointerTarget(),
            Ui.Node(
                "Ground",
                UiBox.Fill(),
                new Entrance
                {
                    Delay = BoardTime,
                    Duration = 2 * (CoverTime - BoardTime),
                    FromScale = 1,
                },
                Ui.Node("Night", UiBox.Fill(), new Image("ui/white") { Color = Night }),
                Ui.Node("Light", UiBox.Middle(3080, 3080, up: 260), new Image("home/celebration"))
            ),
            Confetti.Create(UiBox.Middle(0, 0, up: 260), delay: 0.45f),
            Part(
                UiBox.Middle(720, 720, up: 270),
                scale: 1,
                delay: 0.3f,
                Ui.Node("Star", UiBox.Fill(), new Image("ui/star-happy") { HasShadow = true })
            ),
            Part(
                UiBox.Middle(754, 156, up: -116),
                scale: 1.3f,
                delay: 0.5f,
                Looks.Ribbon(new Label("Well done!", TextStyles.Raised(94, Palette.DeepBlue)), UiBox.Fill())
            ),
            Part(
                UiBox.Middle(275, 72, right: 21, up: -361),
                scale: 1.75f,
                delay: 0.7f,
                Looks.Counter("ui/coin", screen.won, UiBox.Fill(), iconSize: 123)
            ),
            Ui.Node(
                "Purse",
                UiBox.Top(1080, 160),
                new Entrance
                {
                    Delay = CoverTime,
                    FromScale = 1,
                    From = new Vector2(0, 170),
                    Curve = Curve.EaseOut,
                },
                Looks.Counter("ui/coin", screen.coins, UiBox.Top(330, 76, down: 46, right: -185)),
                Looks.Counter("ui/star", screen.stars, UiBox.Top(230, 76, down: 46, right: 265))
            ),
            screen.tapContainer
        );
    }

    public void Show(InitArguments arguments)
    {
        this.arguments = arguments;
        arguments.game?.StartWinScreenBoardAnimation();
        arguments.game?.SuspendGameSounds();
        NavigationManager.instance?.GetObject<GameScreen>()?.HideVisibleObjects();
        NavigationManager.instance?.Push(this, isModal: true);
        VxSoundSystem.Play(VxSoundSystem.SFXType.WinScreenStart);
    }

    /// <summary>The back key goes on like a tap.</summary>
    public override void OnGoBack(NavigationManager nav)
    {
        if (tapContainer.ActiveSelf)
        {
            Finish();
        }
    }

    protected override void OnEnable()
    {
        time = 0;
        VxUtil.Hide(tapContainer);
        VxUtil.ChangeText(won, $"+{arguments.coinsWon}");
        VxUtil.ChangeText(stars, arguments.currentStars);
        ShowCoins(0);
    }

    protected override void Update()
    {
        float before = time;
        time += Host.Current.Clock.Delta;
        if (before < CountDelay + CountDuration)
        {
            ShowCoins(Math.Clamp((time - CountDelay) / CountDuration, 0, 1));
        }

        bool IsNow(float moment) => before < moment && time >= moment;
        if (IsNow(CoverTime))
        {
            CloseBoard();
        }

        if (IsNow(CountDelay))
        {
            VxSoundSystem.Play(VxSoundSystem.SFXType.RecieveCoin);
        }

        if (IsNow(MinTimeBeforeCanTap))
        {
            VxUtil.Show(tapContainer);
        }
    }

    /// <summary>What nobody sees any more needn't be drawn or played on.</summary>
    private static void CloseBoard()
    {
        GameScreen? board = NavigationManager.instance?.GetObject<GameScreen>();
        board?.DestroyCreatedSceneObjects();
        VxUtil.Hide(board);
    }

    private static SceneObject Part(UiBox box, float scale, float delay, SceneObject content)
    {
        Entrance entrance = new()
        {
            Delay = delay,
            Duration = 0.4f,
            FromScale = 0.3f,
        };
        SceneObject part = Ui.Node("Part", box, entrance, content);
        part.LocalScale = new Vector3(scale);
        return part;
    }

    /// <summary>Counts the coins into the purse.</summary>
    private void ShowCoins(float share)
    {
        long counted = arguments.previousCoins + (long)(share * arguments.coinsWon);
        VxUtil.ChangeText(coins, VxFormat.FormatPrice(counted, rem: false));
    }

    private void Finish() => arguments.onComplete?.Invoke();
}
