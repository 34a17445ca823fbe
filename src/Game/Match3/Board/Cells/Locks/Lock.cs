namespace VxMatch3;

/// <summary>Suspends chosen abilities (falling, matching, taps...) of the cells it is attached to, until its owner lets go.</summary>
public sealed class Lock
{
    public bool isSlotGravitySuspended;
    public bool isChipGravitySuspended;
    public bool isChipGeneratorSuspended;
    public bool isSlotMatchingSuspended;
    public bool isSlotTouchingSuspended;
    public bool isSlotSwipeSuspended;
    public bool isDestroySuspended;
    public bool isAvailableForDiscoBombSuspended;
    public bool isAvailableForSeekingMissileSuspended;
    public bool isAboutToBeDestroyed;
    public bool isPowerupReplacementSuspended;
    public bool isAttachGrowingElementSuspended;

    public readonly List<Slot> connectedSlots = [];
    public List<Slot>? temporaryList;

    /// <summary>Suspends everything; a destruction that is on its way is a mark, not a suspension, and stays as it is.</summary>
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
        if (!connectedSlots.Contains(slot))
        {
            connectedSlots.Add(slot);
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

        connectedSlots.Remove(slot);
        slot.RemoveLock(this);
    }

    public void UnlockAll()
    {
        for (int i = 0; i < connectedSlots.Count; i++)
        {
            connectedSlots[i]?.RemoveLock(this);
        }

        connectedSlots.Clear();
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
