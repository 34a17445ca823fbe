namespace VxMatch3;

/// <summary>A test run in the background, on all cores. The designer can continue to edit the level.</summary>
internal sealed class UnseenTestRun : ITestRun
{
    private readonly Task<GameResults> games;
    private readonly int repeatTimes;
    private volatile int played;
    private volatile bool isCancelled;

    public UnseenTestRun(LevelDefinition level, int repeatTimes, Func<int> nextSeed)
    {
        this.repeatTimes = repeatTimes;
        games = Task.Run(() => Play(level, nextSeed));
    }

    public float Progress => repeatTimes == 0 ? 1 : (float)played / repeatTimes;

    public GameResults? Poll() => games.IsCompleted ? games.GetAwaiter().GetResult() : null;

    public void Cancel() => isCancelled = true;

    /// <summary>Plays one game on each core, and repeats this until the run is complete or cancelled.</summary>
    private GameResults Play(LevelDefinition level, Func<int> nextSeed)
    {
        LevelTrial trial = new([level]);
        GameResults all = new() { levelName = level.name, repeats = repeatTimes };
        while (played < repeatTimes && !isCancelled)
        {
            int count = Math.Min(Environment.ProcessorCount, repeatTimes - played);
            all.gameResults.AddRange(
                Enumerable.Range(0, count).AsParallel().Select(_ => trial.Play(1, nextSeed()).gameResults[0])
            );
            played += count;
        }

        return all;
    }
}
