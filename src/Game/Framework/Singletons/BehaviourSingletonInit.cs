namespace Corvella.Framework;

/// <summary>A component of which there is one, set up once when the accessor made it (not when a scene brought it).</summary>
public abstract class BehaviourSingletonInit<T> : SceneComponentInit
    where T : BehaviourSingletonInit<T>, new()
{
    /// <summary>Null once the component was destroyed.</summary>
    public static T? instance => ComponentSingleton<T>.State.FindOrMake(static made => made.Init());

    public static T? Instance => instance;

    protected override void OnDestroy() => ComponentSingleton<T>.State.ApplicationIsQuitting = true;
}
