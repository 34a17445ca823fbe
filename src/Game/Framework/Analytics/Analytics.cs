namespace Corvella.Framework;

/// <summary>Actions of the player that are recorded for analytics. They are sent over the event bus.</summary>
public sealed partial class Analytics : BehaviourSingletonInit<Analytics>
{
    /// <summary>An action of the player. Listeners on the event bus register for the class of the event.</summary>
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
