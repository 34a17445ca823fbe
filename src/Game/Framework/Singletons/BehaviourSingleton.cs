using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>A component with a single instance: the scene's, or one created at the first access.</summary>
public abstract class BehaviourSingleton<T> : Component
    where T : BehaviourSingleton<T>, new()
{
    /// <summary>Null after the component was destroyed.</summary>
    public static T? instance => ComponentSingleton<T>.State.FindOrMake(null);

    public static T? Instance => instance;

    protected override void OnDestroy() => ComponentSingleton<T>.State.ApplicationIsQuitting = true;
}
