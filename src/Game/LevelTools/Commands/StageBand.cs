using Difficulty = VxMatch3.Match3StagesDB.Stage.Difficulty;

namespace VxMatch3;

/// <summary>How often the automatic player should win a stage without help, in percent, by its place on the road.</summary>
public sealed record StageBand(string Kind, int Least, int Most)
{
    /// <summary>A loss should be a near miss: one purchase of moves would have won the median lost game.</summary>
    private const int MostShortfall = 5;

    private const int LastOpeningStage = 10;
    private const int LastGentleStage = 25;

    /// <param name="number">Counted from 1.</param>
    /// <param name="level">The stage's first board.</param>
    /// <param name="before">The first board of the stage before it.</param>
    public static StageBand Of(int number, LevelDefinition level, LevelDefinition? before) =>
        level switch
        {
            { difficulty: Difficulty.Nightmare } => new("nightmare", 15, 25),
            { difficulty: Difficulty.Hard } => new("hard", 30, 45),
            { tutorialMatches.Count: > 0 } => new("lesson", 90, 100),
            _ when number <= LastOpeningStage => new("opening", 90, 100),
            _ when before is { difficulty: not Difficulty.Normal } => new("breather", 80, 100),
            _ when number <= LastGentleStage => new("gentle", 75, 100),
            _ => new("ordinary", 50, 75),
        };

    /// <summary>What is wrong with giving the stage so many moves; null when nothing is.</summary>
    public string? Miss(GameResults results, int moves)
    {
        if (results.gameResults.Find(static result => !result.isComplete) is { } unfinished)
        {
            return $"seed {unfinished.randomSeed} isn't finished: {unfinished.fault ?? "too many moves"}";
        }

        float share = results.ShareWonWithin(moves);
        return share < Least / 100f ? "too hard"
            : share > Most / 100f ? "too easy"
            : results.MedianShortfall(moves) > MostShortfall ? "lost by too much"
            : null;
    }

    public override string ToString() => $"{Kind} {Least} to {Most} %";
}
