using VxMatch3;

namespace Corvella.Framework;

/// <content>What happens in a stage.</content>
public sealed partial class Analytics
{
    /// <summary>A stage has begun.</summary>
    public sealed class StageStartedEvent : EventBase
    {
        public GameScreen.StageState? stageState;
    }

    /// <summary>A stage was won.</summary>
    public sealed class StageCompletedEvent : EventBase
    {
        public GameScreen.StageState? stageState;
    }

    /// <summary>Only for a stage in which the player made a move.</summary>
    public sealed class StageFailedEvent : EventBase
    {
        public GameScreen.StageState? stageState;
    }

    /// <summary>One for each booster that a board starts with.</summary>
    public sealed class BoosterUsedEvent : EventBase
    {
        public BoosterConfig? booster;
        public GameScreen.StageState? stageState;
    }
}
