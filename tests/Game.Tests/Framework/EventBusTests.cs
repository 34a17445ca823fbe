using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Game.Tests.Framework;

/// <summary>Events reach their listeners, and only them.</summary>
public sealed class EventBusTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void Typed_events_reach_each_listener_of_exactly_that_type_once()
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

    /// <summary>What is listened for.</summary>
    private class Event;

    /// <summary>Another type, though it derives from what is listened for.</summary>
    private sealed class Derived : Event;
}
