namespace VxMatch3;

/// <summary>One goal: a number of items of a kind, or all that the board holds at the start.</summary>
public sealed class GoalConfig
{
    public GoalType goalType;
    public ChipType chipType;
    public ItemColor itemColor;
    public int collectCount;

    public bool isCollectAllPresentAtStart => collectCount <= 0;

    /// <summary>Whether both goals collect the same kind of item. The colour only matters for plain pieces.</summary>
    public bool IsCompatible(GoalConfig other)
    {
        bool isSameType = goalType == other.goalType && chipType == other.chipType;
        bool isSameColor = chipType != ChipType.Chip || itemColor == other.itemColor;
        return isSameType && isSameColor;
    }

    public GoalConfig Clone() => (GoalConfig)MemberwiseClone();
}
