using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Game.Tests.Framework;

/// <summary>Events reach their listeners, and only them.</summary>
public sealed class EventBusTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void An_event_reaches_each_listener_of_exactly_its_type_once_even_if_another_fails()
    {
        VxNotificationCenter bus = VxNotificationCenter.instance!;
        VxNotificationCenter.EventDispatcher mine = new();
        List<object> heard = [];
        VxNotificationCenter.EventDelegateListener failing = _ => throw new InvalidOperationException("broken");
        mine.AssignListener(typeof(Event), failing);
        mine.AssignListener(typeof(Event), heard.Add);
        mine.AssignListener(typeof(Event), heard.Add);
        bus.AddEventDispatcher(mine);

        Event sent = new();
        bus.BroadcastEvent(sent);
        bus.BroadcastEvent(new Derived());

        Assert.Equal([sent], heard);
        Assert.Single(host.Log.Recent, entry => entry.Text.StartsWith("ERROR IN DELEGATE"));
    }

    /// <summary>The type of event that the test listens for.</summary>
    private class Event;

    /// <summary>A derived type, which the test doesn't listen for.</summary>
    private sealed class Derived : Event;
}
