namespace VxMatch3;

/// <summary>The games of one test of a level, while they are being played.</summary>
internal interface ITestRun
{
    /// <summary>The part of the games that have been played, from 0 to 1.</summary>
    float Progress { get; }

    /// <summary>Called once a step; null until the run is over.</summary>
    GameResults? Poll();

    void Cancel();
}
