using System.Collections.Concurrent;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Plays all boards of a stage many times, and collects exceptions, stuck boards and wrong counts.</summary>
public sealed class LevelSoak(List<LevelDefinition> boards)
{
    private const int StepsBetweenDisturbances = 7;

    /// <summary>The first fault of each kind. The key is the fault's text without its numbers.</summary>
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
    /// Makes random swaps and taps while pieces move: in every other game, during every fourth second.
    /// </summary>
    private static void Disturb(Match3Game game, int seed)
    {
        int frame = (int)game.board.currentFrameIndex;
        int second = frame / GameClock.StepsPerSecond;
        bool isDisturbedGame = seed % 2 != 0;
        bool isDisturbedSecond = second % 4 == 0;
        bool isDisturbedFrame = frame % StepsBetweenDisturbances == 0;
        bool isTimeToDisturb = isDisturbedGame && isDisturbedSecond && isDisturbedFrame;
        if (!isTimeToDisturb)
        {
            return;
        }

        // The numbers differ in each frame of each game, but not between runs.
        Random random = new((seed * 1_000_003) + frame);
        IntVector2 cell = new(random.Next(game.board.size.x), random.Next(game.board.size.y));
        bool isTap = random.Next(4) == 0;
        if (isTap)
        {
            game.TapOnSlot(cell, swapParams: null);
        }
        else
        {
            IntVector2 direction = random.Next(2) == 0 ? IntVector2.right : IntVector2.up;
            game.TrySwitchSlots(cell, cell + direction, instant: random.Next(2) == 0);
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

    /// <summary>Adds a fault, unless an earlier fault differs only in its numbers.</summary>
    private void Add(int seed, int move, string fault)
    {
        string kind = string.Concat(fault.Where(static letter => !char.IsAsciiDigit(letter)));
        faults.TryAdd(kind, $"seed {seed}, move {move}: {fault}");
    }
}
