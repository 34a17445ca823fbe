namespace VxMatch3;

/// <summary>A test on all cores, which touches nothing of the editor: the designer can work on meanwhile.</summary>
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

    /// <summary>Plays as many games at a time as there are cores, and looks up in between.</summary>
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
