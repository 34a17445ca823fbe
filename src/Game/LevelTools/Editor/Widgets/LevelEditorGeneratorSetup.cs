using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>Shows the first pieces of a generator in a column above the board. The lowest one comes first.</summary>
public sealed class LevelEditorGeneratorSetup : Component
{
    private readonly ComponentPool chipsPool = new() { template = LevelEditorGeneratorSetupChip.Create };

    public static float ChipHeight => LevelEditorGeneratorSetupChip.Size;

    public static SceneObject Create()
    {
        LevelEditorGeneratorSetup column = new();
        SceneObject node = Ui.Node("Generator setup", UiBox.Middle(0, 0), column);
        column.chipsPool.parent = node;
        return node;
    }

    /// <param name="setup">The generator's pieces.</param>
    /// <param name="start">The place of the first piece. After the last one, there is an empty place.</param>
    public void Init(GeneratorSetup setup, Vector2 start)
    {
        chipsPool.Clear();
        for (int i = 0; i <= setup.chips.Count; i++)
        {
            LevelEditorGeneratorSetupChip chip = chipsPool.Next<LevelEditorGeneratorSetupChip>()!;
            chip.Init(i < setup.chips.Count ? setup.chips[i] : null, setup);
            chip.Object.Get<UiBox>()!.AnchoredPosition = start + new Vector2(0, i * ChipHeight);
        }

        chipsPool.HideNotUsed();
    }
}
