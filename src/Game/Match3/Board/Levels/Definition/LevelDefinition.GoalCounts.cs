namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>Carpet only spreads from carpet.</summary>
    private bool hasCarpet => slots.Exists(static cell => cell is { hasCarpet: true, isPartOfConveyor: false });

    /// <summary>How many items of a goal the board will count before play starts; a thing in layers takes a hit for each.</summary>
    public int CountPresent(GoalConfig goal) =>
        goal.chipType switch
        {
            ChipType.Box => slots.Sum(static cell => cell.boxLevel + (cell.hasNet ? 1 : 0)),
            ChipType.Chain => slots.Sum(static cell => cell.chainLevel),
            ChipType.RockBlocker => slots.Sum(static cell =>
                cell.chipType is ChipType.RockBlocker or ChipType.SnowRockBlocker ? cell.itemLevel + 1 : 0
            ),
            ChipType.PickupGrass => slots.Count(cell => cell.slotType == SlotType.PlayingSpace && cell.HasSlate(this)),
            ChipType.Carpet => hasCarpet ? slots.Count(static cell => cell.canBeCarpeted) : 0,
            ChipType.MonsterBlocker => monsterElements.elements.Count(monster => monster.itemColor == goal.itemColor),
            _ => CountChips(goal.chipType),
        };
}
