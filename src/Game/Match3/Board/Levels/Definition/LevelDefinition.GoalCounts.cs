namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>How many items of a goal the board will count before play starts; a thing in layers takes a hit for each.</summary>
    public int CountPresent(GoalConfig goal) =>
        goal.chipType switch
        {
            ChipType.Box => slots.Sum(static cell => cell.boxLevel + (cell.hasNet ? 1 : 0)),
            ChipType.Chain => slots.Sum(static cell => cell.chainLevel),
            ChipType.RockBlocker => slots.Sum(static cell =>
                cell.chipType == ChipType.RockBlocker ? cell.itemLevel + 1 : 0
            ),
            ChipType.Carpet => slots.Count(static cell =>
                cell is { slotType: SlotType.PlayingSpace, hasCarpet: false }
            ),
            ChipType.MonsterBlocker => monsterElements.elements.Count(monster => monster.itemColor == goal.itemColor),
            _ => CountChips(goal.chipType),
        };
}
