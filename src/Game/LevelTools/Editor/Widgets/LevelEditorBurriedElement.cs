using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>Shows a buried element of the edited level, with a rabbit in each of its cells, as in the game.</summary>
public sealed class LevelEditorBurriedElement : Component
{
    private readonly ComponentPool rabbits = new() { template = CreateRabbit };

    public static SceneObject Create()
    {
        LevelEditorBurriedElement element = new();
        SceneObject node = Ui.Node("Buried element", UiBox.Middle(0, 0), element);
        element.rabbits.parent = node;
        return node;
    }

    public void Init(LevelEditorVisualizer editor, LevelDefinition level, LevelDefinition.BurriedElement element)
    {
        rabbits.Clear();
        foreach (LevelDefinition.SlotDefinition cell in level.slots)
        {
            if (element.ContainsPosition(cell.position))
            {
                rabbits.Next<UiBox>()!.AnchoredPosition = editor.GetLocalPosition(level, cell.position);
            }
        }

        rabbits.HideNotUsed();
    }

    private static SceneObject CreateRabbit() =>
        Ui.Node(
            "Rabbit",
            UiBox.Middle(LevelEditorSlot.Size, LevelEditorSlot.Size),
            new Image("board/buried-bunny") { Color = Color.White.WithAlpha(0.75f) }
        );
}
