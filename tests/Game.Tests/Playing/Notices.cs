using Corvella.Framework;

namespace Corvella.Game.Tests;

/// <summary>Listens to the events that the parts of the game send each other.</summary>
public static class Notices
{
    public static void Listen<T>(Action<T> heard) =>
        VxNotificationCenter.instance!.defaultEventDispatcher!.AssignListener(typeof(T), data => heard((T)data));

    /// <summary>Returns a list that will fill with all events of this type.</summary>
    public static List<T> Heard<T>()
    {
        List<T> heard = [];
        Listen<T>(heard.Add);
        return heard;
    }
}
