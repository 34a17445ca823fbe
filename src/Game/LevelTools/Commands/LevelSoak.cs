using System.Collections.Concurrent;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Plays a stage many times, and collects faults: exceptions, stuck boards, wrong counts.</summary>
public sealed class LevelSoak(List<LevelDefinition> boards)
{
    private const int StepsBetweenDisturbances = 7;

    /// <summary>One example of each kind of fault, with its seed.</summary>
    private readonly ConcurrentDictionary<string, string> faults = new();

    public IEnumerable<string> Run(int games, int firstSeed = 1)
    {
        LevelTrial trial = new(boards) { BeforeStep = Disturb, OnMoveSettled = Check };
        foreach (GameResults.GameResult result in trial.Play(games, firstSeed).gameResults)
        {
            if (result.fault != null)
            {
                Add(result.randomSeed, result.numberOfMoves, result.fault);
            }
        }

        return faults.Values.Order(StringComparer.Ordinal);
    }

    /// <summary>
    /// Makes random swaps and taps while pieces are still moving, as impatient players do: in every other game, during
    /// one of four seconds.
    /// </summary>
    private static void Disturb(Match3Game game, int seed)
    {
        int frame = (int)game.board.currentFrameIndex;
        bool isCalm = frame / GameClock.StepsPerSecond % 4 != 0;
        if (seed % 2 == 0 || isCalm || frame % StepsBetweenDisturbances != 0)
        {
            return;
        }

        Random random = new((seed * 1_000_003) + frame);
        IntVector2 cell = new(random.Next(game.board.size.x), random.Next(game.board.size.y));
        if (random.Next(4) == 0)
        {
            game.TapOnSlot(cell, null);
        }
        else
        {
            IntVector2 neighbour = cell + (random.Next(2) == 0 ? IntVector2.right : IntVector2.up);
            game.TrySwitchSlots(cell, neighbour, instant: random.Next(2) == 0);
        }
    }

    private void Check(Match3Game game, int seed)
    {
        List<string> found = [];
        BoardAudit.FindFaults(game, found);
        foreach (string fault in found)
        {
            Add(seed, game.board.userMovesCount, fault);
        }

        foreach (LogEntry entry in Host.Current.Log.Recent)
        {
            if (entry.Level == LogLevel.Error)
            {
                Add(seed, game.board.userMovesCount, entry.Text);
            }
        }
    }

    /// <summary>Adds a fault, unless there is one that differs only in its numbers.</summary>
    private void Add(int seed, int move, string fault)
    {
        string kind = string.Concat(fault.Where(c => !char.IsAsciiDigit(c)));
        faults.TryAdd(kind, $"seed {seed}, move {move}: {fault}");
    }
}
