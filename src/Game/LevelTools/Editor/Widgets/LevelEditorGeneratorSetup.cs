using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>Shows a generator's scripted pieces in a column above the board. The lowest piece drops first.</summary>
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
    /// <param name="start">The position of the first piece.</param>
    public void Init(GeneratorSetup setup, Vector2 start)
    {
        chipsPool.Clear();

        // The last widget is the position where a piece can be added.
        int widgetCount = setup.chips.Count + 1;
        for (int i = 0; i < widgetCount; i++)
        {
            GeneratorSetup.GeneratorChipSetup? chip = i < setup.chips.Count ? setup.chips[i] : null;
            LevelEditorGeneratorSetupChip widget = chipsPool.Next<LevelEditorGeneratorSetupChip>()!;
            widget.Init(chip, setup);
            widget.Object.Get<UiBox>()!.AnchoredPosition = start + new Vector2(0, i * ChipHeight);
        }

        chipsPool.HideNotUsed();
    }
}
