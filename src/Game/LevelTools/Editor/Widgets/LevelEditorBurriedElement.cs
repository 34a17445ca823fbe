using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Something buried under several cells of the edited level.</summary>
public sealed class LevelEditorBurriedElement : Component
{
    private readonly Image image = new("board/buried-bunny")
    {
        KeepsShape = true,
        Color = Color.White.WithAlpha(0.75f),
    };

    public static SceneObject Create()
    {
        LevelEditorBurriedElement element = new();
        return Ui.Node("Buried element", UiBox.Middle(0, 0), element, element.image);
    }

    public void Init(LevelEditorVisualizer editor, LevelDefinition level, LevelDefinition.BurriedElement element)
    {
        UiBox box = Object.Get<UiBox>()!;
        box.SizeDelta = new Vector2(element.size.x, element.size.y) * LevelEditorSlot.Size;
        box.AnchoredPosition =
            (
                editor.GetLocalPosition(level, element.position)
                + editor.GetLocalPosition(level, element.oppositeCornerPosition)
            ) / 2;
        Object.LocalAngle = element.orientation == Orientation.Horizontal ? 90 : 0;
    }
}
