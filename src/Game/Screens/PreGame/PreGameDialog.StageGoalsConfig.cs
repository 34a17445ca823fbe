using VxMatch3;

namespace Corvella.Screens;

public sealed partial class PreGameDialog
{
    /// <summary>The goals of a stage as the player is told them: those of all its boards, equal ones added up.</summary>
    public sealed class StageGoalsConfig
    {
        public StageGoalsConfig(Match3StagesDB.Stage stage)
        {
            foreach (Match3StagesDB.LevelReference reference in stage.allLevelReferences)
            {
                reference.level?.goals.goals.ForEach(goal => AddGoal(goal, reference.level));
            }
        }

        public List<GoalConfig> goals { get; } = [];

        /// <summary>Adds a copy, with the number in place of "all that the board holds".</summary>
        private void AddGoal(GoalConfig goal, LevelDefinition level)
        {
            GoalConfig told = goal.Clone();
            told.collectCount = goal.isCollectAllPresentAtStart ? level.CountPresent(goal) : goal.collectCount;
            if (goals.Find(known => known.IsCompatible(told)) is { } same)
            {
                same.collectCount += told.collectCount;
            }
            else
            {
                goals.Add(told);
            }
        }
    }
}
