using System.Diagnostics;
using System.Globalization;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// Lets the automatic player play the edited level many times, on all cores and beside the editor, and counts the moves
/// that it needed.
/// </summary>
public sealed class TestExecutor
{
    private readonly Stopwatch watch = new();
    private TestRun? run;

    /// <summary>The last finished run.</summary>
    public GameResults? lastResult { get; private set; }

    /// <summary>How far a run has come, then one line "moves,games" for each number of moves.</summary>
    public string resultString { get; private set; } = "";

    /// <summary>The part of the games that have been played, from 0 to 1.</summary>
    public float progress => run?.Progress ?? 0;

    public void StartTesting(int repeatTimes, LevelEditorVisualizer visualizer)
    {
        StopTesting();
        watch.Restart();
        if (visualizer.level is { } level)
        {
            run = new TestRun(level.Clone(), repeatTimes, visualizer.randomSeed);
        }
    }

    public void StopTesting()
    {
        run?.Cancel();
        run = null;
        resultString = "";
    }

    /// <summary>Looks after the run once a step.</summary>
    public void Update()
    {
        if (run is null)
        {
            return;
        }

        resultString = string.Create(CultureInfo.InvariantCulture, $"COMPLETE: {MathF.Round(progress * 100)}%");
        if (run.Result is { } result)
        {
            run = null;
            lastResult = result;
            resultString = result.Histogram();
            Log log = Host.Current.Log;
            log.Info(string.Create(CultureInfo.InvariantCulture, $"DURATION {watch.Elapsed.TotalSeconds}sec"));
            log.Info(resultString);
        }
    }

    /// <summary>One run, which plays on other threads and touches nothing of the editor.</summary>
    private sealed class TestRun
    {
        private readonly Task<GameResults> games;
        private volatile int played;
        private volatile bool isCancelled;

        public TestRun(LevelDefinition level, int repeatTimes, int fixedSeed)
        {
            RepeatTimes = repeatTimes;
            games = Task.Run(() => Play(level, fixedSeed));
        }

        public float Progress => RepeatTimes == 0 ? 1 : (float)played / RepeatTimes;

        /// <summary>Null until all games have been played.</summary>
        public GameResults? Result => games.IsCompleted ? games.GetAwaiter().GetResult() : null;

        private int RepeatTimes { get; }

        public void Cancel() => isCancelled = true;

        /// <summary>Plays as many games at a time as there are cores, and looks up in between.</summary>
        private GameResults Play(LevelDefinition level, int fixedSeed)
        {
            LevelTrial trial = new([level]);
            GameResults all = new() { levelName = level.name, repeats = RepeatTimes };
            while (played < RepeatTimes && !isCancelled)
            {
                int count = Math.Min(Environment.ProcessorCount, RepeatTimes - played);
                all.gameResults.AddRange(Enumerable.Range(0, count).AsParallel().Select(_ => PlayOne()));
                played += count;
            }

            return all;

            GameResults.GameResult PlayOne() =>
                trial.Play(1, fixedSeed != 0 ? fixedSeed : Random.Shared.Next(1, int.MaxValue)).gameResults[0];
        }
    }
}
