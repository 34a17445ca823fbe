namespace Corvella.Framework;

/// <summary>What players do that is worth counting: each event goes over the event bus to whoever keeps the figures.</summary>
public sealed partial class Analytics : BehaviourSingletonInit<Analytics>
{
    /// <summary>Something that the player did. Whoever wants to know listens for its class on the event bus.</summary>
    public abstract class EventBase
    {
        public virtual void Send() => VxNotificationCenter.instance?.BroadcastEvent(this);
    }

    /// <summary>The player has answered whether the game is liked and will be rated.</summary>
    public sealed class RateDialog : EventBase
    {
        public int timesShown;
        public bool isLike;
        public bool isGoingToRate;
    }
}
