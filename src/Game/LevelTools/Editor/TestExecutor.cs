using System.Diagnostics;
using System.Globalization;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Lets the automatic player play the edited level many times, and counts the moves that it needs.</summary>
public sealed class TestExecutor
{
    private readonly Stopwatch watch = new();
    private ITestRun? run;

    /// <summary>The results of the last finished run.</summary>
    public GameResults? lastResult { get; private set; }

    /// <summary>During a run, its progress as text; after the run, <see cref="GameResults.Histogram"/>.</summary>
    public string resultString { get; private set; } = "";

    /// <summary>The share of the games that have been played, from 0 to 1.</summary>
    public float progress => run?.Progress ?? 0;

    public void StartTesting(int repeatTimes, LevelEditorVisualizer visualizer)
    {
        StopTesting();
        watch.Restart();
        if (visualizer.level is not { } level)
        {
            return;
        }

        int? fixedSeed = visualizer.setRandomSeed ? visualizer.randomSeed : null;
        bool isSeen = visualizer.humanVisibleDebug || !visualizer.isHudDissabled;
        run = isSeen
            ? new SeenTestRun(visualizer, repeatTimes, NextSeed)
            : new UnseenTestRun(level.Clone(), repeatTimes, NextSeed);

        int NextSeed() => fixedSeed ?? Random.Shared.Next(minValue: -999, maxValue: 1000);
    }

    public void StopTesting()
    {
        run?.Cancel();
        run = null;
        resultString = "";
    }

    /// <summary>Updates the progress, and takes the results when the run has ended. Called once a step.</summary>
    public void Update()
    {
        if (run is null)
        {
            return;
        }

        resultString = string.Create(CultureInfo.InvariantCulture, $"COMPLETE: {MathF.Round(progress * 100)}%");
        if (run.Poll() is { } result)
        {
            run = null;
            lastResult = result;
            resultString = result.Histogram();
            Log log = Host.Current.Log;
            log.Info(string.Create(CultureInfo.InvariantCulture, $"DURATION {watch.Elapsed.TotalSeconds}sec"));
            log.Info(resultString);
        }
    }
}
