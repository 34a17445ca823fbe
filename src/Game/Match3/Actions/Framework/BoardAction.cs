namespace VxMatch3;

/// <summary>
/// Something that happens on the board over time: started once, stepped until it declares itself dead, and holding
/// locks on the cells that must keep still meanwhile.
/// </summary>
public abstract class BoardAction
{
    public LockContainer lockContainer { get; } = new();

    /// <summary>There is still work to do; the manager removes an action that is not alive.</summary>
    public virtual bool isAlive { get; set; }

    public virtual bool isStarted { get; set; }

    /// <summary>Seconds since the action was added.</summary>
    public float age { get; set; }

    /// <summary>Holds the board for as long as the player thinks.</summary>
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

    /// <summary>Ends the action early, for those that can.</summary>
    public virtual void Stop() { }

    public virtual void OnUpdate(float deltaTime) { }
}
