using Corvella.Economy;
using VxMatch3;

namespace Corvella.Framework;

/// <summary>What players do that is worth counting: each event goes over the event bus to whoever keeps the figures.</summary>
public sealed partial class Analytics : BehaviourSingletonInit<Analytics>
{
    /// <summary>Something that the player did. Whoever wants to know listens for its class on the event bus.</summary>
    public abstract class EventBase
    {
        public virtual void Send() => VxNotificationCenter.instance?.BroadcastEvent(this);
    }

    public sealed class StageStartedEvent : EventBase
    {
        public GameScreen.StageState? stageState;
    }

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

    public sealed class MovesBoughtEvent : EventBase
    {
        public GameScreen.StageState? stageState;
        public BuyMovesPricesConfig.OfferConfig? offer;
    }

    /// <summary>The player has answered whether the game is liked and will be rated.</summary>
    public sealed class RateDialog : EventBase
    {
        public int timesShown;
        public bool isLike;
        public bool isGoingToRate;
    }
}
