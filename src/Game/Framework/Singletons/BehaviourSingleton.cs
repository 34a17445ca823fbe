using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>A component with a single instance, from the scene or created at the first access.</summary>
public abstract class BehaviourSingleton<T> : Component
    where T : BehaviourSingleton<T>, new()
{
    /// <summary>Null after the component was destroyed.</summary>
    public static T? instance => ComponentSingleton<T>.State.FindOrMake(init: null);

    public static T? Instance => instance;

    protected override void OnDestroy() => ComponentSingleton<T>.State.ApplicationIsQuitting = true;
}
