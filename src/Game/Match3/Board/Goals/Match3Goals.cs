namespace VxMatch3;

/// <summary>
/// The goals of one board: counts what has been collected, and finds the cells that are worth hitting.
/// </summary>
public sealed partial class Match3Goals
{
    public readonly List<ChipTypeCounter> chipTypeCounters = [];
    public readonly List<GoalBase> goals = [];
    public GoalsDefinition? goalsDefinition;

    public int TotalMovesCount => goalsDefinition?.movesCount ?? 0;

    public bool isAllGoalsComplete
    {
        get
        {
            foreach (GoalBase goal in goals)
            {
                if (!goal.IsComplete())
                {
                    return false;
                }
            }

            return true;
        }
    }

    /// <summary>Creates the goals, and counts their items on the finished board.</summary>
    public void Init(LevelDefinition levelDefinition, Match3Game game)
    {
        goalsDefinition = levelDefinition.goals;
        foreach (GoalConfig config in levelDefinition.goals.goals)
        {
            if (Create(config) is { } goal)
            {
                goals.Add(goal);
            }
        }

        int extraFallingElements = levelDefinition.extraFallingElements.fallingElementsList.Count;
        if (extraFallingElements > 0)
        {
            GetChipTypeCounter(new ChipTypeDef(ChipType.FallingGingerbreadMan, ItemColor.Unknown)).countAtStart +=
                extraFallingElements;
        }

        foreach (Slot? slot in game.board.slots)
        {
            slot?.AddToGoalsAtStart(this);
        }

        game.board.burriedElements.AddToGoalsAtStart(this);
        game.board.monsterElements.AddToGoalsAtStart(this);
        game.board.carpet.AddToGoalsAtStart(this);
    }

    /// <summary>
    /// Finds or creates the counter of a kind of item. <see cref="ItemColor.AnyColor"/> takes the first counter of its
    /// type.
    /// </summary>
    public ChipTypeCounter GetChipTypeCounter(ChipTypeDef def)
    {
        foreach (ChipTypeCounter counter in chipTypeCounters)
        {
            if (counter.chipTypeDef.IsEqual(def))
            {
                return counter;
            }
        }

        ChipTypeCounter added = new(def);
        chipTypeCounters.Add(added);
        return added;
    }

    /// <summary>Counts a collected item of a goal.</summary>
    public void OnPickupGoal(GoalBase? goal)
    {
        if (goal != null)
        {
            GetChipTypeCounter(ChipTypeDef.Create(goal.config)).count++;
        }
    }

    public GoalBase? GetActiveGoal(ChipTypeDef def)
    {
        foreach (GoalBase goal in goals)
        {
            if (!goal.IsComplete() && goal.IsPartOfGoal(def))
            {
                return goal;
            }
        }

        return null;
    }

    public List<GoalBase> GetActiveGoals() => goals.FindAll(goal => !goal.IsComplete());

    private CollectItemsGoal? Create(GoalConfig config)
    {
        if (config.goalType != GoalType.CollectItems)
        {
            return null;
        }

        CollectItemsGoal goal = new();
        goal.Init(config, this);
        return goal;
    }
}
