namespace VxMatch3;

/// <summary>Flies a collected item to its counter. At first, nothing can fall into the item's cells.</summary>
public abstract class CollectAction : RoutineAction
{
    private float lockedTime;
    private bool isUnlocked;

    protected Lock globalLock { get; private set; } = null!;

    protected abstract float timeToLockSlot { get; }

    protected void LockSlot(Slot? slot)
    {
        globalLock = lockContainer.NewLock();
        globalLock.isSlotGravitySuspended = true;
        globalLock.isChipGeneratorSuspended = true;
        globalLock.LockSlot(slot);
    }

    public override void OnUpdate(float deltaTime)
    {
        lockedTime += deltaTime;
        base.OnUpdate(deltaTime);
        if (!isUnlocked && lockedTime > timeToLockSlot)
        {
            isUnlocked = true;
            globalLock.UnlockAll();
        }
    }
}
