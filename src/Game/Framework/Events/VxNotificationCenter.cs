using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>
/// The event bus. It sends texts to all listeners, and an event to the listeners for exactly its class.
/// </summary>
public sealed partial class VxNotificationCenter : BehaviourSingletonInit<VxNotificationCenter>
{
    private readonly List<EventDispatcher?> eventDispatchers = [];

    public event VxNotificationCenterDelegate? onMessage;

    public EventDispatcher? defaultEventDispatcher { get; set; }

    public override void Init()
    {
        defaultEventDispatcher = new EventDispatcher();
        AddEventDispatcher(defaultEventDispatcher);
    }

    public void Broadcast(string message)
    {
        Host.Current.Log.Info($"VxNotificationCenter.Broadcast('{message}')");
        onMessage?.Invoke(message);
    }

    public void AddEventDispatcher(EventDispatcher ed) => eventDispatchers.Add(ed);

    public void RemoveEventDispatcher(EventDispatcher ed) => eventDispatchers.Remove(ed);

    public void BroadcastEvent(object e) => NotifyEventDispatchers(e.GetType(), e);

    public void NotifyEventDispatchers(Type type, object data)
    {
        // No foreach: listeners may add dispatchers, which then also get this event.
        for (int i = 0; i < eventDispatchers.Count; i++)
        {
            eventDispatchers[i]?.NotifyListeners(type, data);
        }
    }
}
