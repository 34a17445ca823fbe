using System.Collections.Concurrent;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Plays a stage many times and collects what goes wrong: exceptions, boards that hang, broken bookkeeping.</summary>
public sealed class LevelSoak(List<LevelDefinition> boards)
{
    /// <summary>One example, with its seed, of each kind of fault.</summary>
    private readonly ConcurrentDictionary<string, string> faults = new();

    public IEnumerable<string> Run(int games, int firstSeed = 1)
    {
        var trial = new LevelTrial(boards) { OnMoveSettled = Check };
        foreach (GameResults.GameResult result in trial.Play(games, firstSeed).gameResults)
        {
            if (result.fault != null)
            {
                Add(result.randomSeed, result.numberOfMoves, result.fault);
            }
        }

        return faults.Values.Order(StringComparer.Ordinal);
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

    /// <summary>Faults that differ in numbers alone are of one kind.</summary>
    private void Add(int seed, int move, string fault)
    {
        string kind = string.Concat(fault.Where(c => !char.IsAsciiDigit(c)));
        faults.TryAdd(kind, $"seed {seed}, move {move}: {fault}");
    }
}
