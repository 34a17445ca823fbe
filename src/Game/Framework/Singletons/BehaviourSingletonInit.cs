namespace Corvella.Framework;

/// <summary>
/// A component with a single instance: the scene's, or one created at the first access.
/// <see cref="SceneComponentInit.Init"/> is called only if it was created here.
/// </summary>
public abstract class BehaviourSingletonInit<T> : SceneComponentInit
    where T : BehaviourSingletonInit<T>, new()
{
    /// <summary>Null after the component was destroyed.</summary>
    public static T? instance => ComponentSingleton<T>.State.FindOrMake(static made => made.Init());

    public static T? Instance => instance;

    protected override void OnDestroy() => ComponentSingleton<T>.State.ApplicationIsQuitting = true;
}
