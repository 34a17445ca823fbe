namespace Corvella.Engine;

/// <summary>
/// Builds interface objects, so that a screen reads as one expression: <c>Ui.Node("Title", UiBox.Top(700, 150), new
/// Image("ui/ribbon"), Ui.Node("Text", UiBox.Fill(), new Label("Level 1")))</c>.
/// </summary>
public static class Ui
{
    public static SceneObject Node(string name, UiBox box, params ReadOnlySpan<UiPart> parts)
    {
        SceneObject node = new(name);
        node.Add(box);
        foreach (UiPart part in parts)
        {
            part.AddTo(node);
        }

        return node;
    }
}
