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
            counted.collectCount = level.CountPresent(goal);
        }

        return counted;
    }
}
