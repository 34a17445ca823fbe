namespace Corvella.Framework;

/// <summary>Events for analytics. Each is something that players do, and is sent over the event bus.</summary>
public sealed partial class Analytics : BehaviourSingletonInit<Analytics>
{
    /// <summary>Something that the player did. Listeners on the event bus register for its class.</summary>
    public abstract class EventBase
    {
        public virtual void Send() => VxNotificationCenter.instance?.BroadcastEvent(this);
    }

    /// <summary>The player has answered whether they like the game and will rate it.</summary>
    public sealed class RateDialog : EventBase
    {
        public int timesShown;
        public bool isLike;
        public bool isGoingToRate;
    }
}
