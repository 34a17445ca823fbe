using VxMatch3;

namespace Corvella.Screens;

/// <summary>The goals of a stage as the player is told them: those of all its boards, equal ones added up.</summary>
public static class StageGoals
{
    public static List<GoalConfig> Of(Match3StagesDB.Stage stage)
    {
        List<GoalConfig> merged = [];
        foreach (Match3StagesDB.LevelReference reference in stage.allLevelReferences)
        {
            foreach (GoalConfig goal in reference.level?.goals.goals ?? [])
            {
                GoalConfig told = Counted(goal, reference.level!);
                if (merged.Find(known => known.IsCompatible(told)) is { } same)
                {
                    same.collectCount += told.collectCount;
                }
                else
                {
                    merged.Add(told);
                }
            }
        }

        return merged;
    }

    /// <summary>Puts the number in place of "all that the board holds".</summary>
    private static GoalConfig Counted(GoalConfig goal, LevelDefinition level)
    {
        GoalConfig counted = goal.Clone();
        if (goal.isCollectAllPresentAtStart)
        {
            counted.collectCount = CountPresent(goal, level);
        }

        return counted;
    }

    /// <summary>As the board will count it: a thing in layers has to be hit once for each.</summary>
    private static int CountPresent(GoalConfig goal, LevelDefinition level) =>
        goal.chipType switch
        {
            ChipType.Box => level.slots.Sum(static cell => cell.boxLevel + (cell.hasNet ? 1 : 0)),
            ChipType.Chain => level.slots.Sum(static cell => cell.chainLevel),
            ChipType.RockBlocker => level.slots.Sum(static cell =>
                cell.chipType == ChipType.RockBlocker ? cell.itemLevel + 1 : 0
            ),
            ChipType.Carpet => level.slots.Count(static cell =>
                cell is { slotType: SlotType.PlayingSpace, hasCarpet: false }
            ),
            ChipType.MonsterBlocker => level.monsterElements.elements.Count(monster =>
                monster.itemColor == goal.itemColor
            ),
            _ => level.CountChips(goal.chipType),
        };
}
