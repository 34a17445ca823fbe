using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;

namespace VxMatch3;

public sealed partial class ExitGameConfirmDialog
{
    public static SceneObject Create()
    {
        SceneObject goals = GoalsPanelGoal.Row(UiBox.Top(640, 190, down: 250));
        ExitGameConfirmDialog dialog = new()
        {
            goalWidgetsPool = new ComponentPool { parent = goals, template = GoalsPanelGoal.Create },
        };
        return Ui.Node(
            "ExitGameConfirmDialog",
            UiBox.Fill(),
            dialog,
            new BackKey(dialog.ButtonCallback_OnExit),
            Looks.Shade(),
            Looks.Panel(
                UiBox.Middle(880, 900),
                Looks.Ribbon(
                    new Label("Leave the level?", TextStyles.Raised(70, Palette.DeepBlue)),
                    UiBox.Top(860, 156, down: -60)
                ),
                Looks.Text("You will lose a life. Still missing:", TextStyles.Body(48), UiBox.Top(740, 110, down: 125)),
                goals,
                Looks.GreenButton("Keep playing", UiBox.Bottom(640, 176, up: 236), dialog.ButtonCallback_OnExit, 76),
                Looks.RedButton("Leave", UiBox.Bottom(420, 136, up: 74), dialog.ButtonCallback_OnQuit)
            )
        );
    }
}
