namespace VxMatch3;

/// <summary>One goal: a number of items of a kind, or all that the board holds at the start.</summary>
public sealed class GoalConfig
{
    public GoalType goalType;
    public ChipType chipType;
    public ItemColor itemColor;
    public int collectCount;

    public bool isCollectAllPresentAtStart => collectCount <= 0;

    public bool IsCompatible(GoalConfig other) =>
        goalType == other.goalType
        && chipType == other.chipType
        && (chipType != ChipType.Chip || itemColor == other.itemColor);

    public GoalConfig Clone() => (GoalConfig)MemberwiseClone();
}
