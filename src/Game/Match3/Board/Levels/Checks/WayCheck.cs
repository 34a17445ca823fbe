namespace VxMatch3;

/// <summary>Looks on a finished board whether pieces get into every cell, and gingerbread men to an exit.</summary>
internal sealed class WayCheck
{
    private readonly LevelDefinition level;
    private readonly List<Slot> cells;
    private readonly List<LevelDefinition.ConveyorBelt> belts;

    /// <summary>All cells into which new pieces get.</summary>
    private readonly HashSet<Slot> filled;

    private WayCheck(LevelDefinition level, Match3Board board)
    {
        this.level = level;
        cells = board.sortedSlotsUpdateList;
        belts = level.GetConveyorBelts().conveyorBeltList;
        filled = Follow(cells.FindAll(slot => slot.canGenerateChip && !IsTaken(slot)), Ways);
    }

    public static IEnumerable<LevelFault> FindFaults(LevelDefinition level, Match3Board board)
    {
        WayCheck check = new(level, board);
        List<Slot> cells = check.cells;

        // Only a way that goes round and round is longer than all cells together.
        return cells.Exists(slot => slot.maxDistanceToEnd > cells.Count)
            ? cells
                .Where(IsOnRound)
                .Select(slot =>
                    check.Fault(
                        slot,
                        $"what falls through {Place(slot)} can come back: a wall keeps it from sliding round"
                    )
                )
            : cells.SelectMany(check.FindFaults);
    }

    private IEnumerable<LevelFault> FindFaults(Slot slot)
    {
        // A cell that stays bare once its piece is gone looks broken, and no match gets at what lies there.
        if (!filled.Contains(slot) && !IsTaken(slot))
        {
            yield return Fault(slot, $"nothing can reach {Place(slot)} once it is empty");
        }

        bool isOnBelt = belts.Exists(belt => belt.IsContaining(slot.position));
        if (level.GetSlot(slot.position) is { isConveyorDirectionSet: true } && !isOnBelt)
        {
            yield return Fault(slot, $"the belt at {Place(slot)} runs into one that comes from elsewhere");
        }

        bool mustLeave =
            slot.chip is { chipType: ChipType.FallingGingerbreadMan }
            || (
                slot.generatorSettings.maxFallingElementsToGenerate > 0
                && level.extraFallingElements.fallingElementsList.Count > 0
            );
        if (mustLeave && !HasWayOut(slot))
        {
            yield return Fault(slot, "no way leads a gingerbread man from here to an exit");
        }
    }

    private LevelFault Fault(Slot slot, string reason) => new(level.GetSlot(slot.position), reason);

    private static string Place(Slot slot) => $"{slot.position.x},{slot.position.y}";

    private static bool IsOnRound(Slot slot) => Follow([.. Falls(slot)], Falls).Contains(slot);

    /// <summary>Every fall, slide, portal and jump out of a cell.</summary>
    private static IEnumerable<Slot> Falls(Slot slot) => slot.allMoveToSlots.Select(static move => move.slot);

    /// <summary>Also by belts, and only where nothing stands for ever.</summary>
    private IEnumerable<Slot> Ways(Slot slot) =>
        Falls(slot).Concat(cells.Where(to => IsCarried(slot, to))).Where(to => !IsTaken(to));

    private bool IsCarried(Slot slot, Slot to) =>
        belts.Exists(belt => belt.IsContaining(slot.position) && belt.IsContaining(to.position));

    private bool IsTaken(Slot slot) => level.GetSlot(slot.position) is { isTakenForEver: true };

    /// <summary>Also by the swaps with which a player can help.</summary>
    private bool HasWayOut(Slot start) =>
        !IsTaken(start)
        && Follow([start], slot => [.. Ways(slot), .. slot.neigbourSlots.Where(to => IsHelpful(slot, to))])
            .Any(static slot => slot.isExitForFallingChip);

    /// <summary>
    /// What a man is swapped with matches, or is a powerup, and goes. Then he falls back where he was lifted, unless an exit
    /// has taken him.
    /// </summary>
    private bool IsHelpful(Slot from, Slot to) =>
        !Slot.IsPathBlockedBetween(from, to) && !IsTaken(to) && (to.isExitForFallingChip || !Falls(to).Contains(from));

    /// <summary>All cells to which the ways lead from these, themselves included.</summary>
    private static HashSet<Slot> Follow(List<Slot> starts, Func<Slot, IEnumerable<Slot>> ways)
    {
        HashSet<Slot> reached = [.. starts];
        Queue<Slot> open = new(starts);
        while (open.TryDequeue(out Slot? slot))
        {
            foreach (Slot next in ways(slot).Where(reached.Add))
            {
                open.Enqueue(next);
            }
        }

        return reached;
    }
}
