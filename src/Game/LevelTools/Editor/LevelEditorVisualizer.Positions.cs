using System.Numerics;

namespace VxMatch3;

/// <content>Calculates the positions of cells and scripted pieces on the drawing, in canvas units.</content>
public sealed partial class LevelEditorVisualizer
{
    /// <summary>The space below each generator's column of scripted pieces.</summary>
    private const float GeneratorGap = 50;

    /// <summary>Returns a cell's middle, measured from the level's middle.</summary>
    public Vector2 GetLocalPosition(LevelDefinition level, IntVector2 position)
    {
        Vector2 middleOfCell = new(position.x + 0.5f, position.y + 0.5f);
        return LevelEditorSlot.Size * (middleOfCell - MiddleOf(level));
    }

    /// <summary>Returns the cell at a world point. It may be outside the level.</summary>
    public IntVector2 WorldToBoardPosition(Vector3 worldPosition)
    {
        Vector2 cellsFromMiddle = innerContainer.ToUnits(worldPosition) / LevelEditorSlot.Size;
        Vector2 cell = cellsFromMiddle + MiddleOf(level!);
        return new IntVector2((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y));
    }

    /// <summary>Unused: returns the cell of the level that is nearest to a world point.</summary>
    public IntVector2 WorldToBoardPositionClamped(Vector3 worldPosition)
    {
        IntVector2 cell = WorldToBoardPosition(worldPosition);
        LevelDefinition.Size size = level!.size;
        return new IntVector2(Math.Clamp(cell.x, 0, size.width - 1), Math.Clamp(cell.y, 0, size.height - 1));
    }

    public bool IsWorldToPositionOnBoard(Vector3 worldPosition) =>
        level?.GetSlot(WorldToBoardPosition(worldPosition)) is not null;

    /// <summary>Returns the middle of a generator's first scripted piece. Lower generators have lower pieces.</summary>
    public Vector2 GetStartPositionForGeneratorSetup(int index)
    {
        LevelDefinition current = level!;
        GeneratorSetup setup = current.generatorSetups[index];
        Vector2 start = GetLocalPosition(current, new IntVector2(setup.position.x, current.size.height));
        start.Y += GeneratorGap;
        for (int i = 0; i < current.generatorSetups.Count; i++)
        {
            GeneratorSetup other = current.generatorSetups[i];
            bool isInSameColumn = other.position.x == setup.position.x;
            bool isInSameCell = other.position == setup.position;

            // Setups of one cell are stacked in their order.
            bool isBelow = isInSameCell ? i < index : other.position.y < setup.position.y;
            if (isInSameColumn && isBelow && IsShown(current, other))
            {
                // The plus sign above the pieces is as high as a piece.
                int heightInPieces = other.chips.Count + 1;
                start.Y += (LevelEditorGeneratorSetup.ChipHeight * heightInPieces) + GeneratorGap;
            }
        }

        return start;
    }

    /// <summary>Returns the scripted piece at a world point, if there is one.</summary>
    public GeneratorSetupHit GetGeneratorSetupHit(Vector3 worldPosition)
    {
        float y = innerContainer.ToUnits(worldPosition).Y;
        int column = WorldToBoardPosition(worldPosition).x;
        float height = LevelEditorGeneratorSetup.ChipHeight;
        List<GeneratorSetup> setups = level!.generatorSetups;
        for (int i = 0; i < setups.Count; i++)
        {
            float fromMiddleOfFirst = y - GetStartPositionForGeneratorSetup(i).Y;
            float fromBottomOfFirst = fromMiddleOfFirst + (height / 2);
            int chip = (int)MathF.Floor(fromBottomOfFirst / height);
            bool isPieceOrPlus = chip >= 0 && chip <= setups[i].chips.Count;
            if (setups[i].position.x == column && isPieceOrPlus)
            {
                return new GeneratorSetupHit(isHit: true, i, chip);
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
        float topOfBoard = board.Y / 2;
        float heightAbove = Math.Max(0, TopOfGenerators(level) - topOfBoard);
        Vector2 space = container.Size;
        float scale = Math.Min(space.X / board.X, space.Y / (board.Y + heightAbove));
        innerContainer.Object.LocalScale = new Vector3(scale, scale, 1);

        // Centres the board together with the pieces above it.
        innerContainer.AnchoredPosition = new Vector2(0, -heightAbove * scale / 2);
    }

    private float TopOfGenerators(LevelDefinition level)
    {
        float top = 0;
        for (int i = 0; i < level.generatorSetups.Count; i++)
        {
            GeneratorSetup setup = level.generatorSetups[i];
            if (IsShown(level, setup))
            {
                // From the middle of the first piece to the top of the plus sign.
                float height = LevelEditorGeneratorSetup.ChipHeight * (setup.chips.Count + 0.5f);
                top = Math.Max(top, GetStartPositionForGeneratorSetup(i).Y + height);
            }
        }

        return top;
    }

    /// <summary>Returns the level's middle, measured in cells.</summary>
    private static Vector2 MiddleOf(LevelDefinition level) => new Vector2(level.size.width, level.size.height) / 2;

    /// <summary>A scripted piece. The index after the last piece is the position where a piece can be added.</summary>
    public readonly record struct GeneratorSetupHit(bool isHit, int generatorSetupIndex, int generatorSetupChipIndex);
}
