using System.Numerics;

namespace VxMatch3;

/// <content>Calculates the places of cells and generators on the drawing, in canvas units.</content>
public sealed partial class LevelEditorVisualizer
{
    /// <summary>The distance between two generators' columns of pieces if one is above the other.</summary>
    private const float GeneratorGap = 50;

    public Vector2 GetLocalPosition(LevelDefinition level, IntVector2 position) =>
        LevelEditorSlot.Size
        * new Vector2(position.x + 0.5f - (level.size.width / 2f), position.y + 0.5f - (level.size.height / 2f));

    /// <summary>Returns the cell at a world point. It may be outside the level.</summary>
    public IntVector2 WorldToBoardPosition(Vector3 worldPosition)
    {
        LevelDefinition.Size size = level!.size;
        Vector2 cell =
            (innerContainer.ToUnits(worldPosition) / LevelEditorSlot.Size) + (new Vector2(size.width, size.height) / 2);
        return new IntVector2((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y));
    }

    /// <summary>
    /// Returns the cell of the level that is nearest to a world point. The game doesn't use it: a press beside the
    /// board has no effect.
    /// </summary>
    public IntVector2 WorldToBoardPositionClamped(Vector3 worldPosition)
    {
        IntVector2 cell = WorldToBoardPosition(worldPosition);
        LevelDefinition.Size size = level!.size;
        return new IntVector2(Math.Clamp(cell.x, 0, size.width - 1), Math.Clamp(cell.y, 0, size.height - 1));
    }

    public bool IsWorldToPositionOnBoard(Vector3 worldPosition) =>
        level?.GetSlot(WorldToBoardPosition(worldPosition)) is not null;

    /// <summary>
    /// Returns the lower end of a generator's column of pieces. If several generators are in the same column of the
    /// board, their pieces are above each other.
    /// </summary>
    public Vector2 GetStartPositionForGeneratorSetup(int index)
    {
        LevelDefinition current = level!;
        GeneratorSetup setup = current.generatorSetups[index];
        Vector2 start = GetLocalPosition(current, new IntVector2(setup.position.x, current.size.height));
        start.Y += GeneratorGap;
        for (int i = 0; i < current.generatorSetups.Count; i++)
        {
            GeneratorSetup other = current.generatorSetups[i];
            bool isBelow = (other.position.y, i).CompareTo((setup.position.y, index)) < 0;
            if (other.position.x == setup.position.x && isBelow && IsShown(current, other))
            {
                start.Y += (LevelEditorGeneratorSetup.ChipHeight * (other.chips.Count + 1)) + GeneratorGap;
            }
        }

        return start;
    }

    /// <summary>Returns the scripted piece at a world point.</summary>
    public GeneratorSetupHit GetGeneratorSetupHit(Vector3 worldPosition)
    {
        float y = innerContainer.ToUnits(worldPosition).Y;
        int column = WorldToBoardPosition(worldPosition).x;
        float height = LevelEditorGeneratorSetup.ChipHeight;
        List<GeneratorSetup> setups = level!.generatorSetups;
        for (int i = 0; i < setups.Count; i++)
        {
            int chip = (int)MathF.Floor((y - GetStartPositionForGeneratorSetup(i).Y + (height / 2)) / height);
            if (setups[i].position.x == column && chip >= 0 && chip <= setups[i].chips.Count)
            {
                return new GeneratorSetupHit(true, i, chip);
            }
        }

        return default;
    }

    private static bool IsShown(LevelDefinition level, GeneratorSetup setup) =>
        level.GetSlot(setup.position) is { generatorSettings.isGeneratorOn: true };

    /// <summary>Scales the drawing so that all cells and all scripted pieces above the board are visible.</summary>
    private void FitIntoContainer(LevelDefinition level)
    {
        Vector2 board = new Vector2(level.size.width, level.size.height) * LevelEditorSlot.Size;
        float above = Math.Max(0, TopOfGenerators(level) - (board.Y / 2));
        Vector2 room = container.Size;
        float scale = Math.Min(room.X / board.X, room.Y / (board.Y + above));
        innerContainer.Object.LocalScale = new Vector3(scale, scale, 1);
        innerContainer.AnchoredPosition = new Vector2(0, -above * scale / 2);
    }

    private float TopOfGenerators(LevelDefinition level)
    {
        float top = 0;
        for (int i = 0; i < level.generatorSetups.Count; i++)
        {
            GeneratorSetup setup = level.generatorSetups[i];
            if (IsShown(level, setup))
            {
                float height = LevelEditorGeneratorSetup.ChipHeight * (setup.chips.Count + 0.5f);
                top = Math.Max(top, GetStartPositionForGeneratorSetup(i).Y + height);
            }
        }

        return top;
    }

    /// <summary>
    /// A scripted piece that was hit. The index after the last piece is the place where another one can be added.
    /// </summary>
    public readonly record struct GeneratorSetupHit(bool isHit, int generatorSetupIndex, int generatorSetupChipIndex);
}
