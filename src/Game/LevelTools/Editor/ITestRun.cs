namespace VxMatch3;

/// <summary>A test run of a level, which consists of several games.</summary>
internal interface ITestRun
{
    /// <summary>The share of the games that have been played, from 0 to 1.</summary>
    float Progress { get; }

    /// <summary>Returns the results; null until the run is over. Called once a step.</summary>
    GameResults? Poll();

    void Cancel();
}
