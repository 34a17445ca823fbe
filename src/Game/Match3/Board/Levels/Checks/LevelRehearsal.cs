using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// Sets a level up as a game does and looks whether it can begin: with a first move, ways out for whoever must leave,
/// and scripted moves that do what they promise.
/// </summary>
public sealed class LevelRehearsal : IDisposable
{
    /// <summary>Players meet every seed; what only works with some is found soon.</summary>
    private const int Seeds = 5;

    private const int AttemptsPerMove = 20;
    private const float SecondsPerAttempt = 0.5f;

    private readonly LevelDefinition level;
    private readonly HeadlessStage stage;
    private readonly List<LevelFault> faults = [];

    private LevelRehearsal(LevelDefinition level, int seed)
    {
        this.level = level;
        stage = new HeadlessStage(
            new Match3GameParams
            {
                level = level,
                setRandomSeed = true,
                randomSeed = seed,
            }
        );
    }

    private Match3Game game => stage.game;

    /// <summary>
    /// All that can be wrong with a level; one that breaks a written rule isn't tried. Plays on a host of its own, so
    /// that a game in progress notices nothing.
    /// </summary>
    public static List<LevelFault> FindFaults(LevelDefinition level)
    {
        List<LevelFault> faults = LevelCheck.FindFaults(level);
        if (faults.Count > 0)
        {
            return faults;
        }

        Thread thread = new(() =>
        {
            using HeadlessHost host = new();
            for (int seed = 1; seed <= Seeds && faults.Count == 0; seed++)
            {
                using LevelRehearsal rehearsal = new(level, seed);
                faults = rehearsal.Run();
            }
        });
        thread.Start();
        thread.Join();
        return faults;
    }

    public void Dispose() => stage.Dispose();

    private List<LevelFault> Run()
    {
        stage.Step();
        Match3Board board = game.board;
        int moves =
            board.potentialMatches.MatchesCount
            + board.powerupActivations.powerups.Count
            + board.powerupCombines.combines.Count;
        Expect(moves > 0 || level.tutorialMatches.Count > 0, null, "the level begins without a move");
        CheckSupply();
        foreach (Slot slot in board.sortedSlotsUpdateList)
        {
            bool mustLeave =
                slot.chip is { chipType: ChipType.FallingGingerbreadMan }
                || slot.generatorSettings.maxFallingElementsToGenerate > 0;
            Expect(!mustLeave || HasWayOut(slot), Definition(slot), "no way leads from here to an exit");
        }

        foreach (LevelDefinition.TutorialMatch match in level.tutorialMatches)
        {
            Expect(TryPlay(match), match, "the scripted move can't be made");
        }

        foreach (LogEntry entry in Host.Current.Log.Recent)
        {
            Expect(entry.Level != LogLevel.Error, null, entry.Text);
        }

        return faults;
    }

    /// <summary>A cell that stays bare once its piece is gone looks broken, and no match gets at what lies there.</summary>
    private void CheckSupply()
    {
        List<Slot> cells = game.board.sortedSlotsUpdateList;
        List<Slot> generators = cells.FindAll(static slot => slot.canGenerateChip);
        List<LevelDefinition.ConveyorBelt> belts = level.GetConveyorBelts().conveyorBeltList;
        HashSet<Slot> filled = Follow(generators, slot => [.. Falls(slot), .. cells.Where(to => IsCarried(slot, to))]);
        foreach (Slot slot in cells)
        {
            string reason = $"nothing can reach {slot.position.x},{slot.position.y} once it is empty";
            Expect(filled.Contains(slot), Definition(slot), reason);
        }

        bool IsCarried(Slot from, Slot to) =>
            belts.Exists(belt => belt.IsContaining(from.position) && belt.IsContaining(to.position));
    }

    /// <summary>Also by the swaps with which a player could help.</summary>
    private bool HasWayOut(Slot start) =>
        Follow(
                [start],
                slot => [.. Falls(slot), .. game.board.sortedSlotsUpdateList.Where(other => IsSwap(slot, other))]
            )
            .Any(static slot => slot.isExitForFallingChip);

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

    /// <summary>Every fall, slide, portal and jump out of a cell.</summary>
    private static IEnumerable<Slot> Falls(Slot slot) => slot.allMoveToSlots.Select(static move => move.slot);

    private static bool IsSwap(Slot from, Slot to) =>
        from.position.IsNextTo(to.position) && !Slot.IsPathBlockedBetween(from, to);

    private bool TryPlay(LevelDefinition.TutorialMatch match)
    {
        int movesBefore = game.board.userMovesCount;
        for (int i = 0; i < AttemptsPerMove && game.board.userMovesCount == movesBefore; i++)
        {
            if (game.isTutorialActive)
            {
                Play(match);
            }

            stage.Play(SecondsPerAttempt);
        }

        return game.board.userMovesCount > movesBefore;
    }

    private void Play(LevelDefinition.TutorialMatch match)
    {
        if (match.slotToSwipe == match.exchangeSlot)
        {
            game.TapOnSlot(match.slotToSwipe, null);
        }
        else
        {
            game.TrySwitchSlots(match.slotToSwipe, match.exchangeSlot, instant: false);
        }
    }

    private LevelDefinition.SlotDefinition? Definition(Slot slot) => level.GetSlot(slot.position);

    private void Expect(bool holds, object? part, string reason)
    {
        if (!holds)
        {
            faults.Add(new LevelFault(part, reason));
        }
    }
}
