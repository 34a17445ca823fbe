using Corvella.Framework;

namespace Corvella.Game.Tests;

/// <summary>Listens in on the events that the game's parts send each other.</summary>
internal static class Notices
{
    public static void Listen<T>(Action<T> heard) =>
        VxNotificationCenter.instance!.defaultEventDispatcher!.AssignListener(typeof(T), data => heard((T)data));

    /// <summary>Fills with the events of a kind that are sent from now on.</summary>
    public static List<T> Heard<T>()
    {
        List<T> heard = [];
        Listen<T>(heard.Add);
        return heard;
    }
}
