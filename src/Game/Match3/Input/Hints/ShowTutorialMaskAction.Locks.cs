namespace VxMatch3;

/// <content>The locks that leave only the scripted move.</content>
public sealed partial class ShowTutorialMaskAction
{
    /// <summary>Only the cells of the script can take part in a match.</summary>
    public static void LockMatchesOutside(LevelDefinition.TutorialMatch match, Match3Board board, LockContainer locks)
    {
        Lock matchingLock = locks.NewLock();
        matchingLock.isSlotMatchingSuspended = true;
        foreach (Slot slot in board.sortedSlotsUpdateList)
        {
            if (!match.Contains(slot.position))
            {
                matchingLock.LockSlot(slot);
            }
        }
    }

    private void Restrict(Slot? swiped, Slot? exchanged)
    {
        LockMatchesOutside(parameters.match, game.board, lockContainer);
        touchLock = lockContainer.NewLock();
        touchLock.isSlotTouchingSuspended = true;
        swipeLock = lockContainer.NewLock();
        swipeLock.isSlotSwipeSuspended = true;

        foreach (IntVector2 position in parameters.match.matchingSlots)
        {
            if (game.GetSlot(position) is { } slot && slot != swiped)
            {
                swipeLock.LockSlot(slot);
            }
        }

        RestrictGesture(swiped, exchanged);
    }

    private void RestrictGesture(Slot? swiped, Slot? exchanged)
    {
        if (swiped is null)
        {
            return;
        }

        if (exchanged is null || exchanged == swiped)
        {
            swipeLock.LockSlot(swiped);
            return;
        }

        touchLock.LockSlot(swiped);
        touchLock.LockSlot(exchanged);
        swipeSetLock.slots.Add(exchanged);
        swiped.AddSetLock(swipeSetLock);
        if (swiped.canBeTappedToActivate && exchanged.canBeTappedToActivate)
        {
            swipeLock.LockSlot(exchanged);
        }
        else
        {
            exchangeSetLock.slots.Add(swiped);
            exchanged.AddSetLock(exchangeSetLock);
        }
    }

    private void Release(Slot? swiped, Slot? exchanged)
    {
        game.gameScreen?.HideTutorialHand();
        lockContainer.UnlockAll();
        swiped?.RemoveSetLock(swipeSetLock);
        exchanged?.RemoveSetLock(exchangeSetLock);
    }
}
