using VxMatch3;

namespace Corvella.Screens;

public sealed partial class PreGameDialog
{
    /// <summary>The goals of a stage as the player sees them: those of all boards, with equal goals added up.</summary>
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

        /// <summary>Adds a copy of a goal. For a goal to collect everything, the copy has the exact number.</summary>
        private void AddGoal(GoalConfig goal, LevelDefinition level)
        {
            GoalConfig shown = goal.Clone();
            shown.collectCount = goal.isCollectAllPresentAtStart ? level.CountPresent(goal) : goal.collectCount;
            if (goals.Find(known => known.IsCompatible(shown)) is { } same)
            {
                same.collectCount += shown.collectCount;
            }
            else
            {
                goals.Add(shown);
            }
        }
    }
}
