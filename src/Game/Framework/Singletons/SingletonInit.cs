using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>A plain object of which there is one, made and set up at the first access.</summary>
public abstract class SingletonInit<T> : InitClass
    where T : SingletonInit<T>, new()
{
    private static readonly HostSlot<T> OfHost = new();

    public static T instance => OfHost.Value ?? Make();

    public static T Instance => instance;

    private static T Make()
    {
        // Known before it is set up, since the set-up may ask for it.
        T made = new();
        OfHost.Value = made;
        made.Init();
        return made;
    }
}
