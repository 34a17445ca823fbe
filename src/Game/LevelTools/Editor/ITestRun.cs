namespace VxMatch3;

/// <summary>Several games of the automatic player, which show how hard the edited level is.</summary>
internal interface ITestRun
{
    /// <summary>The share of the games that have been played, from 0 to 1.</summary>
    float Progress { get; }

    /// <summary>Continues the run for a step. Returns the results at the end, and null before.</summary>
    GameResults? Poll();

    void Cancel();
}
