using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;

namespace VxMatch3;

public sealed partial class OutOfMovesDialog
{
    public static SceneObject Create()
    {
        Label price = new("", TextStyles.Raised(84, Palette.DeepGreen));
        Label moves = new("", TextStyles.OnCream(120));
        Label coins = new("", TextStyles.OnCream(44));
        SceneObject goals = GoalsPanelGoal.Row(UiBox.Top(700, 190, down: 200));
        SceneObject offered = Ui.Node(
            "Offer",
            UiBox.Top(760, 210, down: 470),
            new Stack { IsRow = true, Spacing = 24 }
        );
        OutOfMovesDialog dialog = new()
        {
            buttonLabel = price,
            movesCounterLabel = moves,
            coinsLabel = coins,
            goalsPool = new ComponentPool { parent = goals, template = GoalsPanelGoal.Create },
            powerupsPool = new ComponentPool { parent = offered, template = CreatePowerup },
        };
        Ui.Node(
                "Moves",
                UiBox.Middle(320, 200),
                Looks.Icon("ui/moves", UiBox.Left(150, 150)),
                Looks.Text(moves, UiBox.Right(170, 160))
            )
            .SetParent(offered);
        return Ui.Node(
            "OutOfMovesDialog",
            UiBox.Fill(),
            dialog,
            new BackKey(dialog.OnNotBuyClicked),
            Looks.Shade(),
            Looks.Counter("ui/coin", coins, UiBox.Middle(300, 76, right: 20, up: 590)),
            Looks.Panel(
                UiBox.Middle(920, 1020, up: -50),
                Looks.Ribbon(
                    new Label("Out of moves!", TextStyles.Raised(84, Palette.DeepBlue)),
                    UiBox.Top(860, 156, down: -60)
                ),
                Looks.Heading("Still missing", UiBox.Top(780, 60, down: 125)),
                goals,
                Looks.Heading("Play on with", UiBox.Top(780, 60, down: 410)),
                Looks.Inset(UiBox.Top(800, 220, down: 480)),
                offered,
                Looks.PriceButton(price, UiBox.Bottom(560, 190, up: 84), dialog.OnBuyClicked),
                Looks.CloseButton(dialog.OnNotBuyClicked)
            )
        );
    }

    private static SceneObject CreatePowerup()
    {
        Image picture = new() { KeepsShape = true };
        Label count = new("", TextStyles.OnColor(44, Palette.DeepBlue));
        return Ui.Node(
            "Powerup",
            UiBox.Middle(160, 180),
            new OutOfMovesDialogPowerup { image = picture, countLabel = count },
            Ui.Node("Picture", UiBox.Middle(140, 140, up: 10), picture),
            Looks.Text(count, UiBox.Bottom(100, 56, right: 40))
        );
    }
}
