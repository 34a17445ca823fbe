using Corvella.Engine;

namespace VxMatch3;

/// <content>The commands that change the whole level or one of its cells.</content>
public sealed partial class LevelEditorVisualizer
{
    private const int SmallestSide = 3;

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
        IEnumerable<IntVector2> cells = current.slots.Where(s => s.slotType != SlotType.Empty).Select(s => s.position);
        List<IntVector2> used = [.. cells];
        if (used.Count == 0)
        {
            return;
        }

        IntVector2 min = new(used.Min(p => p.x), used.Min(p => p.y));
        int width = Math.Max(used.Max(p => p.x) - min.x + 1, SmallestSide);
        int height = Math.Max(used.Max(p => p.y) - min.y + 1, SmallestSide);
        if (width != current.size.width || height != current.size.height)
        {
            Resize(current, width, height, -min);
            DropWhatIsOutside(current);
        }
    }

    /// <summary>
    /// Removes everything outside the level: the designer couldn't click it any more, and the build would refuse the
    /// level.
    /// </summary>
    private static void DropWhatIsOutside(LevelDefinition level)
    {
        int dropped =
            level.generatorSetups.RemoveAll(setup => IsOutside(setup.position))
            + level.tutorialMatches.RemoveAll(move =>
                IsOutside([move.slotToSwipe, move.exchangeSlot, .. move.matchingSlots])
            )
            + level.burriedElements.elements.RemoveAll(thing => IsOutside(thing.position, thing.oppositeCornerPosition))
            + level.monsterElements.elements.RemoveAll(thing =>
                IsOutside(thing.position, thing.oppositeCornerPosition)
            );
        if (dropped > 0)
        {
            Host.Current.Log.Warning($"Trimming dropped {dropped} things that lay outside the cells.");
        }

        bool IsOutside(params IntVector2[] cells) => Array.Exists(cells, cell => level.GetSlot(cell) is null);
    }

    /// <summary>Gives the random pieces colours, as at the start of a game.</summary>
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

    private void Grow(IntVector2 rim)
    {
        LevelDefinition current = level!;
        Resize(current, current.size.width + (2 * rim.x), current.size.height + (2 * rim.y), rim);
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
