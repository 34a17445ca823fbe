namespace VxMatch3;

/// <summary>The goals of all boards of a stage, merged into the list that the player sees.</summary>
public sealed class MultiLevelGoals
{
    public readonly List<Match3Goals> goalsList = [];
    public readonly List<Goal> allGoals = [];
    public readonly List<Goal> activeGoals = [];

    public int TotalMovesCount
    {
        get
        {
            int count = 0;
            foreach (Match3Goals goals in goalsList)
            {
                count += goals.TotalMovesCount;
            }

            return count;
        }
    }

    public void Add(Match3Goals goals)
    {
        goalsList.Add(goals);
        foreach (Match3Goals.GoalBase goal in goals.goals)
        {
            GetOrCreateGoal(goal.config).goals.Add(goal);
        }
    }

    public Goal GetOrCreateGoal(GoalConfig config)
    {
        foreach (Goal goal in allGoals)
        {
            if (goal.config.IsCompatible(config))
            {
                return goal;
            }
        }

        Goal added = new(config);
        allGoals.Add(added);
        return added;
    }

    /// <summary>The unfinished goals. The next call reuses the list.</summary>
    public List<Goal> GetActiveGoals()
    {
        activeGoals.Clear();
        foreach (Goal goal in allGoals)
        {
            if (!goal.isComplete)
            {
                activeGoals.Add(goal);
            }
        }

        return activeGoals;
    }

    /// <summary>A goal of the stage: the sum of the same goal on each of its boards.</summary>
    public sealed class Goal(GoalConfig config)
    {
        public readonly GoalConfig config = config;
        public readonly List<Match3Goals.GoalBase> goals = [];

        public int RemainingCount
        {
            get
            {
                int count = 0;
                foreach (Match3Goals.GoalBase goal in goals)
                {
                    count += goal.RemainingCount;
                }

                return count;
            }
        }

        public bool isComplete => RemainingCount <= 0;

        public bool IsCompatible(Match3Goals.GoalBase? boardGoal) =>
            boardGoal != null && boardGoal.config.IsCompatible(config);
    }
}
