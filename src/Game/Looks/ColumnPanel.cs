using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>A dialog's panel that is as high as the rows which it shows, for dialogs whose rows come and go.</summary>
public sealed class ColumnPanel(Stack column) : Component
{
    /// <param name="up">How far its middle stands above the window's.</param>
    /// <param name="trim">What hangs on its edges: the title, the close button.</param>
    /// <param name="rows">From the top; hidden ones leave no gap.</param>
    public static SceneObject Create(float up, SceneObject[] trim, params SceneObject[] rows)
    {
        Stack column = new()
        {
            Spacing = 20,
            Padding = new Edges(0, 72, 0, 132),
            FitsContent = true,
        };
        SceneObject panel = Looks.Panel(
            UiBox.Middle(980, 0, up: up),
            [Ui.Node("Rows", UiBox.Middle(820, 0), column, rows), .. trim]
        );
        panel.Add(new ColumnPanel(column));
        return panel;
    }

    protected override void OnEnable()
    {
        column.Arrange();
        Fit();
    }

    /// <summary>For a row that comes or goes while the panel is seen.</summary>
    protected override void Update() => Fit();

    private void Fit()
    {
        UiBox box = Object.Get<UiBox>()!;
        box.Resize(box.Size with { Y = column.Object.Get<UiBox>()!.Size.Y });
    }
}
