namespace Corvella.Telemetry;

/// <summary>
/// How real players did on each stage, for level designers. The game doesn't use it: levels are measured by the
/// automatic player (`StageBand`).
/// </summary>
public sealed class StagesAnalyticsDB
{
    public List<StageData> stages = [];

    public enum PassedType
    {
        Passed = 0,
        NotPassed = 1,
    }

    public StageData? GetStageData(int stageIndex) => stages.Find(stage => stage.stageIndex == stageIndex);

    public StageData GetOrCreateStageData(int stageIndex)
    {
        if (GetStageData(stageIndex) is not { } stage)
        {
            stages.Add(stage = new StageData { stageIndex = stageIndex });
        }

        return stage;
    }

    /// <summary>How many games were won or lost after this number of moves.</summary>
    public sealed record MovesData(PassedType passed, int moves, int games);

    /// <summary>How many games were a player's try number <paramref name="timesPlayed"/>.</summary>
    public sealed record PlayedData(int timesPlayed, int games);

    /// <summary>The figures of one stage.</summary>
    public sealed class StageData
    {
        public int stageIndex;
        public List<MovesData> moves = [];
        public List<PlayedData> playedData = [];
        public int usersStarted;
    }
}
