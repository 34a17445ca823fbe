using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;

namespace VxMatch3;

/// <content>How the screen is laid out: the header above, the board in the middle, the powerups below.</content>
public sealed partial class GameScreen
{
    public static SceneObject Create()
    {
        GameScreen? screen = null;
        Label level = new("", TextStyles.OnColor(52, Palette.DeepPurple));
        GoalsPanel goals = GoalsPanel.Create();
        PowerupsPanel powerups = PowerupsPanel.Create();
        GameScreenMenu pauseMenu = GameScreenMenu.Create(() => screen!.ButtonCallback_OnExitButtonPressed());
        screen = new GameScreen
        {
            background = Background(),
            conffettiParticle = Confetti.Create(UiBox.Middle(0, 0, up: 260)),
            visibleObjects = [goals.Object, powerups.Object],
            goalsPanel = goals,
            powerupsPanel = powerups,
            shuffleContainer = Banners.Shuffle(),
            movesContainer = Banners.Moves(),
            wellDoneContainer = Banners.WellDone(),
            tapToContinueContainer = Banners.TapToContinue(),
            levelLabel = level,
            tutorialHand = Banners.Hand(),
            inputHandler = new InputHandler(),
            powerupPlacement = PowerupPlacementHandler.Create(),
            gamePlayAreaContainer = PlayAreaBox(),
            tutorialMask = Banners.Darkness(),
            exitButton = Ui.Node(
                "Pause",
                UiBox.Top(140, 136, down: 144, right: 406),
                new Button(pauseMenu.ButtonCallback_OnMenuButtonClicked),
                new Image("ui/button-round") { HasShadow = true },
                Looks.Icon("ui/pause", UiBox.Fill(30, 38, 30, 26))
            ),
            menu = pauseMenu,
        };
        return Ui.Node(
            "GameScreen",
            UiBox.Fill(),
            screen,
            new BackKey(screen.OnBackKey),
            screen.background,
            Ui.Node("Touch", UiBox.Fill(), screen.inputHandler),
            Ui.Node("Play area", screen.gamePlayAreaContainer),
            goals.Object,
            LevelRibbon(level),
            screen.exitButton,
            powerups.Object,
            Ui.Node(
                "Over the board",
                UiBox.Fill(),
                new Overlay { Layers = 10 },
                screen.tutorialMask,
                screen.powerupPlacement.Object,
                screen.conffettiParticle,
                screen.movesContainer.Object,
                screen.shuffleContainer.Object,
                screen.wellDoneContainer.Object,
                screen.rankedBoostersStartAnimation.Object,
                screen.tutorialHand.Object,
                screen.tapToContinueContainer.Object,
                pauseMenu.Object
            )
        );
    }

    /// <summary>Lies under the tiles of every board.</summary>
    private static SceneObject Background() =>
        Ui.Node("Background", UiBox.Fill(), new Image("board/game-background") { Covers = true, SortingOrder = -1000 });

    /// <summary>The same in every window, so that a board that is being played still fits after a change of size.</summary>
    private static UiBox PlayAreaBox() => UiBox.Middle(1064, 1140, up: 10);

    private static SceneObject LevelRibbon(Label level) =>
        Ui.Node(
            "Level",
            UiBox.Top(540, 103, down: 47, right: 40),
            new Image("ui/level-ribbon"),
            Looks.Text(level, UiBox.Fill(76, 20, 76, 4))
        );
}
