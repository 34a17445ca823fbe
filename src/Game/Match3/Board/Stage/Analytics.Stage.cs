using VxMatch3;

namespace Corvella.Framework;

/// <content>The events of a stage.</content>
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

    /// <summary>A stage was lost or left, after at least one move.</summary>
    public sealed class StageFailedEvent : EventBase
    {
        public GameScreen.StageState? stageState;
    }

    /// <summary>A board has started with a booster. Each booster sends its own event.</summary>
    public sealed class BoosterUsedEvent : EventBase
    {
        public BoosterConfig? booster;
        public GameScreen.StageState? stageState;
    }
}
