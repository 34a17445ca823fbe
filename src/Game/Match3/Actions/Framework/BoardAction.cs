namespace VxMatch3;

/// <summary>
/// Something that happens on the board over time. It is updated until <see cref="isAlive"/> is false, and locks the
/// cells that must keep still meanwhile.
/// </summary>
public abstract class BoardAction
{
    public LockContainer lockContainer { get; } = new();

    /// <summary>Whether the action still runs. The manager removes it when it doesn't.</summary>
    public virtual bool isAlive { get; set; }

    public virtual bool isStarted { get; set; }

    /// <summary>Seconds since the action was added.</summary>
    public float age { get; set; }

    /// <summary>Whether the action waits for the player, which may take any time.</summary>
    public virtual bool isWaitingForPlayer => false;

    /// <summary>Lets the same object run again the next time it is added.</summary>
    public virtual void Reset()
    {
        isStarted = false;
        age = 0;
    }

    public virtual void OnStart(ActionManager manager)
    {
        isAlive = true;
        isStarted = true;
    }

    /// <summary>Ends the action early, if it supports that.</summary>
    public virtual void Stop() { }

    public virtual void OnUpdate(float deltaTime) { }
}
