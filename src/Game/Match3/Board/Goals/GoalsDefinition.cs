namespace VxMatch3;

/// <summary>What wins a level, and in how many moves.</summary>
public sealed class GoalsDefinition
{
    public int movesCount;
    public List<GoalConfig> goals = [];

    public GoalsDefinition Clone() => new() { movesCount = movesCount, goals = goals.ConvertAll(g => g.Clone()) };
}
