namespace Corvella.Telemetry;

/// <summary>Statistics of real players for each stage. The game doesn't use this class.</summary>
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
        if (GetStageData(stageIndex) is { } known)
        {
            return known;
        }

        StageData added = new() { stageIndex = stageIndex };
        stages.Add(added);
        return added;
    }

    /// <summary>How many games were won, or lost, after this number of moves.</summary>
    public sealed record MovesData(PassedType passed, int moves, int games);

    /// <summary>How many games were a player's first attempt, second attempt, and so on.</summary>
    public sealed record PlayedData(int timesPlayed, int games);

    /// <summary>The statistics of one stage.</summary>
    public sealed class StageData
    {
        public int stageIndex;
        public List<MovesData> moves = [];
        public List<PlayedData> playedData = [];
        public int usersStarted;
    }
}
