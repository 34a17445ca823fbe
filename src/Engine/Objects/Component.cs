using System.Collections;

namespace Corvella.Engine;

/// <summary>
/// A piece of behaviour on a scene object. It wakes once, when its object is first active in a loaded scene,
/// and is stepped while it is enabled there.
/// </summary>
public abstract class Component
{
    private SceneObject? sceneObject;
    private bool enabled = true;

    /// <summary>Makes the component without an object; add it to one with <see cref="SceneObject.Add{T}(T)"/>.</summary>
    protected Component() => Traits = ComponentTraits.Of(GetType());

    /// <summary>The object that carries this component.</summary>
    public SceneObject Object =>
        sceneObject ?? throw new InvalidOperationException($"{GetType().Name} was not added to an object yet.");

    public bool IsDestroyed { get; private set; }

    /// <summary>Own switch: a disabled component stays on its object and isn't stepped.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            FollowActivity();
        }
    }

    /// <summary>Enabled on an object that is active in a loaded scene.</summary>
    public bool IsRunning { get; private set; }

    internal bool HasObject => sceneObject is not null;

    internal ComponentTraits Traits { get; }

    internal bool HasWoken { get; private set; }

    internal bool HasStarted { get; set; }

    internal bool IsListed { get; set; }

    /// <summary>Once, when the object is first active in a loaded scene.</summary>
    protected internal virtual void Wake() { }

    protected internal virtual void OnEnable() { }

    protected internal virtual void OnDisable() { }

    /// <summary>Once, before the first <see cref="Update"/>.</summary>
    protected internal virtual void Start() { }

    protected internal virtual void Update() { }

    /// <summary>After every component's <see cref="Update"/> of the step.</summary>
    protected internal virtual void LateUpdate() { }

    /// <summary>When the object is destroyed; only for components that have woken.</summary>
    protected internal virtual void OnDestroy() { }

    /// <summary>When the component has got its object, and each time the object gets another parent.</summary>
    protected internal virtual void OnNewParent(bool keptWorldPlace) { }

    protected internal virtual void OnPause(bool paused) { }

    protected internal virtual void OnFocus(bool focused) { }

    /// <summary>
    /// The player closes the window. Who has to ask first answers no, and lets the game quit after the answer; also for
    /// components that are hidden.
    /// </summary>
    protected internal virtual bool MayClose() => true;

    /// <summary>The game ends; also for components that are hidden.</summary>
    protected internal virtual void OnQuit() { }

    /// <summary>Steps a routine once a step from now on, until it ends or this component's object is destroyed.</summary>
    public void Run(IEnumerator routine) => Host.Current.Routines.Add(this, routine);

    /// <summary>Takes this component off its object for good.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
        {
            return;
        }

        sceneObject?.Forget(this);
        Die();
    }

    internal void AttachTo(SceneObject owner)
    {
        if (sceneObject is not null)
        {
            throw new InvalidOperationException($"{GetType().Name} is already on '{sceneObject.Name}'.");
        }

        sceneObject = owner;
    }

    /// <summary>Brings waking, enabling and stepping in line with the switches of the component and its object.</summary>
    internal void FollowActivity()
    {
        if (sceneObject is null || IsDestroyed)
        {
            return;
        }

        if (sceneObject.ActiveInTree && !HasWoken)
        {
            HasWoken = true;
            Wake();
        }

        // Waking may have switched or destroyed the object: ask again.
        bool shouldRun = enabled && !IsDestroyed && sceneObject.ActiveInTree;
        if (shouldRun == IsRunning)
        {
            return;
        }

        IsRunning = shouldRun;
        Host.Current.Scenes.OrderVersion++;
        if (shouldRun)
        {
            Host.Current.Scenes.Steps.Add(this);
            OnEnable();
        }
        else
        {
            OnDisable();
        }
    }

    internal void Die()
    {
        if (IsRunning)
        {
            IsRunning = false;
            Host.Current.Scenes.OrderVersion++;
            OnDisable();
        }

        IsDestroyed = true;
        if (HasWoken)
        {
            OnDestroy();
        }
    }
}
