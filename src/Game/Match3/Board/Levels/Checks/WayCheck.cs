using MoveToSlot = VxMatch3.Slot.MoveToSlot;

namespace VxMatch3;

/// <summary>Looks on a finished board whether pieces get into every cell, and gingerbread men to an exit.</summary>
internal sealed class WayCheck
{
    private readonly LevelDefinition level;
    private readonly Match3Board board;
    private readonly List<LevelDefinition.ConveyorBelt> belts;

    /// <summary>Where pieces drop that can match, and where only bunnies do.</summary>
    private readonly HashSet<Slot> matching;
    private readonly HashSet<Slot> bunnies;

    /// <summary>All cells that are filled again, also by slides and belts.</summary>
    private readonly HashSet<Slot> filled;

    private WayCheck(LevelDefinition level, Match3Board board)
    {
        (this.level, this.board) = (level, board);
        belts = level.GetConveyorBelts().conveyorBeltList;
        List<Slot> cells = board.sortedSlotsUpdateList;
        List<Slot> generators = cells.FindAll(slot => slot.canGenerateChip && !IsTaken(slot));
        matching = Follow(generators.FindAll(static slot => !slot.generatorSettings.generateOnlyBunnies), Drops);
        bunnies = Follow(generators.FindAll(static slot => slot.generatorSettings.generateOnlyBunnies), Drops);
        bunnies.ExceptWith(matching);
        filled = Follow(generators, slot => [.. Falls(slot), .. cells.Where(to => IsCarried(slot, to))]);

        bool IsCarried(Slot from, Slot to) =>
            belts.Exists(belt => belt.IsContaining(from.position) && belt.IsContaining(to.position));
    }

    public static IEnumerable<LevelFault> FindFaults(LevelDefinition level, Match3Board board)
    {
        WayCheck check = new(level, board);
        List<Slot> cells = board.sortedSlotsUpdateList;

        // Only a way that goes round and round is longer than all cells together.
        return cells.Exists(slot => slot.maxDistanceToEnd > cells.Count)
            ? cells.Where(IsOnRound).Select(slot => check.Fault(slot, $"what falls through {Place(slot)} comes back"))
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

        if (bunnies.Contains(slot) && slot.neigbourSlots.TrueForAll(bunnies.Contains))
        {
            yield return Fault(slot, $"nothing matches at {Place(slot)}: only bunnies drop there and all around it");
        }

        bool mustLeave =
            slot.chip is { chipType: ChipType.FallingGingerbreadMan }
            || slot.generatorSettings.maxFallingElementsToGenerate > 0;
        if (mustLeave && !HasWayOut(slot))
        {
            yield return Fault(slot, "no way leads from here to an exit");
        }
    }

    private LevelFault Fault(Slot slot, string reason) => new(level.GetSlot(slot.position), reason);

    private static string Place(Slot slot) => $"{slot.position.x},{slot.position.y}";

    private static bool IsOnRound(Slot slot) => Follow(AllMoves(slot), AllMoves).Contains(slot);

    private static List<Slot> AllMoves(Slot slot) => slot.allMoveToSlots.ConvertAll(static move => move.slot);

    /// <summary>Falls, portals and jumps.</summary>
    private IEnumerable<Slot> Drops(Slot slot) => Moves(slot, static move => move.type != Slot.MoveToSlotType.Sandflow);

    /// <summary>Slides, too; they never take a place into which something drops.</summary>
    private IEnumerable<Slot> Falls(Slot slot) =>
        Moves(
            slot,
            move =>
                move.type != Slot.MoveToSlotType.Sandflow
                || !(matching.Contains(move.slot) || bunnies.Contains(move.slot))
        );

    private IEnumerable<Slot> Moves(Slot slot, Func<MoveToSlot, bool> isMade) =>
        IsTaken(slot)
            ? []
            : slot.allMoveToSlots.Where(isMade).Select(static move => move.slot).Where(to => !IsTaken(to));

    private bool IsTaken(Slot slot) => level.GetSlot(slot.position) is { isTakenForEver: true };

    /// <summary>Also by the swaps with which a player can help.</summary>
    private bool HasWayOut(Slot start) =>
        Follow([start], slot => [.. Falls(slot), .. slot.neigbourSlots.Where(to => IsHelpful(slot, to))])
            .Any(slot => slot.isExitForFallingChip && !IsTaken(slot));

    /// <summary>What a man is swapped with must be able to match in his place, and once it has gone he must not fall back.</summary>
    private bool IsHelpful(Slot from, Slot to) =>
        !Slot.IsPathBlockedBetween(from, to)
        && !IsTaken(from)
        && !IsTaken(to)
        && !Falls(to).Contains(from)
        && (
            CountCells(from, IntVector2.left, to) + CountCells(from, IntVector2.right, to) > 1
            || CountCells(from, IntVector2.up, to) + CountCells(from, IntVector2.down, to) > 1
        );

    private int CountCells(Slot from, IntVector2 direction, Slot end)
    {
        int count = 0;
        while (board.GetSlot(from.position + (direction * (count + 1))) is { } next && next != end)
        {
            count++;
        }

        return count;
    }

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
