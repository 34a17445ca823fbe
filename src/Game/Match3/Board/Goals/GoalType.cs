namespace VxMatch3;

/// <summary>The kinds of goal.</summary>
public enum GoalType
{
    CollectItems = 0,
}
