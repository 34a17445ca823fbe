using Corvella.Engine;

namespace Corvella.Framework;

public sealed partial class VxNotificationCenter
{
    /// <summary>Receives a typed event.</summary>
    public delegate void EventDelegateListener(object data);

    /// <summary>
    /// The listeners of one client of the event bus. By removing the dispatcher, the client removes all its listeners.
    /// </summary>
    public sealed class EventDispatcher
    {
        private readonly Dictionary<Type, List<EventDelegateListener>> eventMap = [];

        /// <summary>Registers a listener for one type of event. Registering it again has no effect.</summary>
        public void AssignListener(Type type, EventDelegateListener listener)
        {
            if (!eventMap.TryGetValue(type, out List<EventDelegateListener>? listeners))
            {
                listeners = [];
                eventMap[type] = listeners;
            }

            if (!listeners.Contains(listener))
            {
                listeners.Add(listener);
            }
        }

        public void NotifyListeners(Type type, object data)
        {
            if (!eventMap.TryGetValue(type, out List<EventDelegateListener>? listeners))
            {
                return;
            }

            for (int i = 0; i < listeners.Count; i++)
            {
                try
                {
                    listeners[i](data);
                }
                catch (Exception error)
                {
                    // The other listeners must still be called.
                    Host.Current.Log.Error($"ERROR IN DELEGATE {error}");
                }
            }
        }
    }
}
