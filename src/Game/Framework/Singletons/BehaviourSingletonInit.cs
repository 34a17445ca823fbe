namespace Corvella.Framework;

/// <summary>
/// A component with a single instance, from the scene or created at the first access.
/// <see cref="SceneComponentInit.Init"/> isn't called for a component from the scene.
/// </summary>
public abstract class BehaviourSingletonInit<T> : SceneComponentInit
    where T : BehaviourSingletonInit<T>, new()
{
    /// <summary>Null after the component was destroyed.</summary>
    public static T? instance => ComponentSingleton<T>.State.FindOrMake(static created => created.Init());

    public static T? Instance => instance;

    protected override void OnDestroy() => ComponentSingleton<T>.State.ApplicationIsQuitting = true;
}
