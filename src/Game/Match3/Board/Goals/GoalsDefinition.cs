namespace VxMatch3;

/// <summary>The goals of a level, and the number of moves to reach them.</summary>
public sealed class GoalsDefinition
{
    public int movesCount;
    public List<GoalConfig> goals = [];

    public GoalsDefinition Clone() => new() { movesCount = movesCount, goals = goals.ConvertAll(g => g.Clone()) };
}
