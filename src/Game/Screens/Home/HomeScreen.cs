using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>Where the game begins and every level leads back to.</summary>
public sealed partial class HomeScreen : UILayer
{
    private readonly Label levelLabel = new("", TextStyles.Raised(104, Palette.DeepGreen));

    public static SceneObject Create()
    {
        HomeScreen home = new();
        return Ui.Node(
            "Home",
            UiBox.Fill(),
            home,
            Garden.Create(),
            PlayerBar.Create(),
            Ui.Node(
                "Play",
                UiBox.Bottom(640, 210, up: 130),
                new Entrance { Delay = 0.1f },
                Looks.TextButton(
                    "ui/button-green",
                    home.levelLabel,
                    UiBox.Fill(),
                    () => home.ShowPregameDialog(isRetry: false)
                )
            ),
            Looks.IconButton(
                "ui/button-blue",
                "ui/gear",
                UiBox.TopRight(124, 130, left: 48, down: 176),
                SettingsDialog.Show
            )
        );
    }

    /// <summary>The back key asks whether to leave the game.</summary>
    public override void OnGoBack(NavigationManager nav) =>
        Dialog.instance?.Show(
            "Exit Game?",
            "Stay",
            "Exit",
            stays =>
            {
                if (stays)
                {
                    nav.Pop();
                }
                else
                {
                    Host.Current.Quit();
                }
            },
            backAnswer: true
        );

    protected override void OnEnable()
    {
        if (Match3StagesDB.instance is { } stages)
        {
            VxUtil.ChangeText(levelLabel, $"Level {stages.currentStage.index + 1}");
        }
    }
}
