namespace VxMatch3;

/// <summary>Suspends falls, matches, taps and other events in some cells, until it unlocks them.</summary>
public sealed class Lock
{
    /// <summary>Whether nothing starts to fall into the cells or out of them.</summary>
    public bool isSlotGravitySuspended;

    /// <summary>Whether falling pieces stop on their way into the cells.</summary>
    public bool isChipGravitySuspended;
    public bool isChipGeneratorSuspended;
    public bool isSlotMatchingSuspended;
    public bool isSlotTouchingSuspended;
    public bool isSlotSwipeSuspended;
    public bool isDestroySuspended;
    public bool isAvailableForDiscoBombSuspended;
    public bool isAvailableForSeekingMissileSuspended;

    /// <summary>Whether an effect will hit the cells soon. This suspends nothing.</summary>
    public bool isAboutToBeDestroyed;
    public bool isPowerupReplacementSuspended;
    public bool isAttachGrowingElementSuspended;

    /// <summary>The cells that <see cref="LockTemporaryListAndClear"/> will lock again.</summary>
    public List<Slot>? temporaryList;

    private readonly List<Slot> lockedSlots = [];

    public IReadOnlyList<Slot> connectedSlots => lockedSlots;

    public void SuspendAll()
    {
        isSlotGravitySuspended = true;
        isChipGravitySuspended = true;
        isChipGeneratorSuspended = true;
        isSlotMatchingSuspended = true;
        isSlotTouchingSuspended = true;
        isSlotSwipeSuspended = true;
        isDestroySuspended = true;
        isAvailableForDiscoBombSuspended = true;
        isAvailableForSeekingMissileSuspended = true;
        isPowerupReplacementSuspended = true;
        isAttachGrowingElementSuspended = true;
    }

    public void LockSlot(Slot? slot)
    {
        if (slot == null)
        {
            return;
        }

        slot.AddLock(this);
        if (!lockedSlots.Contains(slot))
        {
            lockedSlots.Add(slot);
        }
    }

    public void LockSlots(List<Slot>? slots)
    {
        for (int i = 0; i < slots?.Count; i++)
        {
            LockSlot(slots[i]);
        }
    }

    public void Unlock(Slot? slot)
    {
        if (slot == null)
        {
            return;
        }

        lockedSlots.Remove(slot);
        slot.RemoveLock(this);
    }

    public void UnlockAll()
    {
        for (int i = 0; i < lockedSlots.Count; i++)
        {
            lockedSlots[i].RemoveLock(this);
        }

        lockedSlots.Clear();
    }

    public void SaveToTemporaryList()
    {
        temporaryList ??= [];
        temporaryList.Clear();
        temporaryList.AddRange(connectedSlots);
    }

    public void UnlockAllAndSaveToTemporaryList()
    {
        SaveToTemporaryList();
        UnlockAll();
    }

    public void LockTemporaryListAndClear()
    {
        LockSlots(temporaryList);
        temporaryList?.Clear();
    }
}
