namespace VxMatch3;

/// <summary>A test run in the background, on all cores. Meanwhile, the designer can edit the level.</summary>
internal sealed class UnseenTestRun : ITestRun
{
    private readonly Task<GameResults> run;
    private readonly int repeatTimes;
    private volatile int playedGames;
    private volatile bool isCancelled;

    public UnseenTestRun(LevelDefinition level, int repeatTimes, Func<int> nextSeed)
    {
        this.repeatTimes = repeatTimes;
        run = Task.Run(() => Play(level, nextSeed));
    }

    public float Progress => repeatTimes == 0 ? 1 : (float)playedGames / repeatTimes;

    public GameResults? Poll() => run.IsCompleted ? run.GetAwaiter().GetResult() : null;

    public void Cancel() => isCancelled = true;

    /// <summary>Plays one game on each core, and repeats this until the run is complete or cancelled.</summary>
    private GameResults Play(LevelDefinition level, Func<int> nextSeed)
    {
        LevelTrial trial = new([level]);
        GameResults results = new() { levelName = level.name, repeats = repeatTimes };
        while (playedGames < repeatTimes && !isCancelled)
        {
            int count = Math.Min(Environment.ProcessorCount, repeatTimes - playedGames);
            results.gameResults.AddRange(Enumerable.Range(0, count).AsParallel().Select(PlayOneGame));
            playedGames += count;
        }

        return results;

        GameResults.GameResult PlayOneGame(int _) => trial.Play(games: 1, nextSeed()).gameResults[0];
    }
}
