namespace VxMatch3;

public sealed partial class Match3Goals
{
    /// <summary>One goal of a board.</summary>
    public abstract class GoalBase
    {
        public GoalConfig config = null!;
        public Match3Goals goals = null!;

        public virtual int CountAtStart => 0;
        public virtual int RemainingCount => 0;

        public virtual void Init(GoalConfig config, Match3Goals goals)
        {
            this.config = config;
            this.goals = goals;
        }

        public virtual bool IsComplete() => false;

        public virtual bool IsPartOfGoal(ChipTypeDef chipTypeDef) => false;

        /// <summary>How much the destruction of a cell's contents is worth for this goal.</summary>
        public virtual int ScoreForSlot(Slot slot) => 0;
    }
}
