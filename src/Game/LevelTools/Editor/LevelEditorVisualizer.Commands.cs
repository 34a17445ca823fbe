using Corvella.Engine;

namespace VxMatch3;

/// <content>The commands that change the whole level or one of its cells.</content>
public sealed partial class LevelEditorVisualizer
{
    private const int MinTrimmedSize = 3;

    /// <summary>Puts a copy of a cell into the level.</summary>
    public void SetSlot(IntVector2 position, LevelDefinition.SlotDefinition slot)
    {
        LevelDefinition.SlotDefinition copy = slot.Clone();
        copy.position = position;
        level!.SetSlot(position, copy);
    }

    /// <summary>Adds empty cells on all sides.</summary>
    public void GrowLevel(int cellsToAdd) => Grow(new IntVector2(cellsToAdd, cellsToAdd));

    public void GrowLevelWidth(int cellsToAdd) => Grow(new IntVector2(cellsToAdd, 0));

    public void GrowLevelHeight(int cellsToAdd) => Grow(new IntVector2(0, cellsToAdd));

    /// <summary>Clears all cells. The level's size, monsters, moves and goals stay.</summary>
    public void ClearLevel()
    {
        LevelDefinition current = level!;
        current.slots.Clear();
        current.burriedElements.elements.Clear();
        current.tutorialMatches.Clear();
        current.generatorSetups.Clear();
        current.EnsureSizeAndInit();
    }

    /// <summary>Removes empty rows and columns at the edges.</summary>
    public void TrimLevel()
    {
        LevelDefinition current = level!;
        List<LevelDefinition.SlotDefinition> cells = current.slots.FindAll(cell => cell.slotType != SlotType.Empty);
        if (cells.Count == 0)
        {
            return;
        }

        IntVector2 min = new(cells.Min(cell => cell.position.x), cells.Min(cell => cell.position.y));
        IntVector2 max = new(cells.Max(cell => cell.position.x), cells.Max(cell => cell.position.y));
        int width = Math.Max(max.x - min.x + 1, MinTrimmedSize);
        int height = Math.Max(max.y - min.y + 1, MinTrimmedSize);
        if (width != current.size.width || height != current.size.height)
        {
            Resize(current, width, height, offset: -min);
            RemoveOutside(current);
        }
    }

    /// <summary>Removes things outside the level, which the build would refuse.</summary>
    private static void RemoveOutside(LevelDefinition level)
    {
        int removed = level.generatorSetups.RemoveAll(setup => IsOutside(setup.position));
        removed += level.tutorialMatches.RemoveAll(move =>
            IsOutside([move.slotToSwipe, move.exchangeSlot, .. move.matchingSlots])
        );
        removed += level.burriedElements.elements.RemoveAll(element =>
            IsOutside(element.position, element.oppositeCornerPosition)
        );
        removed += level.monsterElements.elements.RemoveAll(monster =>
            IsOutside(monster.position, monster.oppositeCornerPosition)
        );
        if (removed > 0)
        {
            Host.Current.Log.Warning($"Trimming dropped {removed} things that lay outside the cells.");
        }

        bool IsOutside(params IntVector2[] cells) => Array.Exists(cells, cell => level.GetSlot(cell) is null);
    }

    /// <summary>Replaces random pieces with coloured ones, as the start of a game does.</summary>
    public void PopulateBoardRandom()
    {
        LevelDefinition current = level!;
        PopulateBoard.BoardRepresentation board = new();
        board.Init(current);
        PopulateBoard.Params parameters = new()
        {
            randomProvider = new RandomProvider(),
            maxPotentialMatches = Match3Settings.instance.maxPotentialMatchesAtStart,
        };
        parameters.availableColors.AddRange(current.PieceColors());
        new PopulateBoard().RandomPopulate(board, parameters);

        foreach (LevelDefinition.SlotDefinition slot in current.slots)
        {
            bool isRandom = slot.slotType == SlotType.PlayingSpace && slot.chipType == ChipType.RandomChip;
            if (isRandom && board.GetSlot(slot.position) is { isGenerated: true } filled)
            {
                slot.chipType = ChipType.Chip;
                slot.itemColor = filled.itemColor;
            }
        }
    }

    private void Grow(IntVector2 cellsPerSide)
    {
        LevelDefinition current = level!;
        int width = current.size.width + (2 * cellsPerSide.x);
        int height = current.size.height + (2 * cellsPerSide.y);
        Resize(current, width, height, offset: cellsPerSide);
    }

    /// <summary>
    /// Changes the level's size, and moves everything by an offset. Cells outside the new size are lost.
    /// </summary>
    private static void Resize(LevelDefinition level, int width, int height, IntVector2 offset)
    {
        LevelDefinition.SlotDefinition[] copied = [.. level.slots];
        level.size.width = width;
        level.size.height = height;
        level.slots.Clear();
        level.EnsureSizeAndInit();
        CopyWithOffsetBounds(copied, level, offset);
    }

    /// <summary>Puts the cells back into the level, and moves everything by an offset.</summary>
    private static void CopyWithOffsetBounds(
        LevelDefinition.SlotDefinition[] copied,
        LevelDefinition level,
        IntVector2 offset
    )
    {
        foreach (LevelDefinition.SlotDefinition slot in copied)
        {
            slot.position += offset;
            if (level.GetSlot(slot.position) is not null)
            {
                level.SetSlot(slot.position, slot);
            }
        }

        level.generatorSetups.ForEach(setup => setup.position += offset);
        level.tutorialMatches.ForEach(match => match.OffsetAllSlots(offset));
        level.burriedElements.MoveByOffset(offset);
        level.monsterElements.MoveByOffset(offset);
    }
}
