using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>Where the game begins and every level leads back to.</summary>
public sealed class HomeScreen : UILayer
{
    private readonly Label levelLabel = new("", TextStyles.Raised(104, Palette.DeepGreen));
    private readonly StageRoad road = new() { asksForRating = true };

    public static SceneObject Create(Action openGarage)
    {
        HomeScreen home = new();
        return Ui.Node(
            "Home",
            UiBox.Fill(),
            home,
            home.road,
            Garden.Create(),
            PlayerBar.Create(home.road.OnLivesClicked),
            GiftBoxDisplay.Create(UiBox.TopLeft(330, 64, right: 40, down: 209)),
            Ui.Node(
                "Play",
                UiBox.Bottom(540, 210, up: 75),
                new Entrance { Delay = 0.1f },
                Looks.TextButton("ui/button-green", home.levelLabel, UiBox.Fill(), home.road.ShowPregameDialog)
            ),
            Looks.WordButton("Garage", "ui/garage", UiBox.Bottom(196, 196, up: 76, right: 402), openGarage),
            Looks.IconButton(
                "ui/button-blue",
                "ui/gear",
                UiBox.TopRight(124, 130, left: 48, down: 176),
                StageRoad.OpenSettings
            )
        );
    }

    public override void OnGoBack(NavigationManager nav) => StageRoad.AskToExit();

    protected override void OnEnable()
    {
        if (Match3StagesDB.instance is { } stages)
        {
            VxUtil.ChangeText(levelLabel, $"Level {stages.currentStage.index + 1}");
            road.TellStartMessages();
        }
    }
}
