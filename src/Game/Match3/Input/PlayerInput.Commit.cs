namespace VxMatch3;

/// <content>Turns the finished gesture into a move.</content>
public sealed partial class PlayerInput
{
    /// <summary>
    /// Makes the move of the gesture, and ends the gesture. Despite its name, it runs only after the preview has ended.
    /// </summary>
    private void OnMouseUp()
    {
        AffectorBase? affector = mouseParams.activeAffector;
        bool isSlotSwitched = mouseParams.isSlotSwitched;
        Match3Game.SwitchSlotsArguments arguments = new() { isAlreadySwitched = isSlotSwitched };
        affector?.AddToSwitchSlotArguments(ref arguments);
        lockContainer.UnlockAll();
        mouseParams.Reset(mainLock);

        Slot? first = mouseParams.firstHitSlot;
        Slot? partner = mouseParams.slotToSwitchWith;
        if (first is not null && partner is not null)
        {
            CommitSwap(ref arguments, first, partner, affector);
        }
        else if (first is { isSlotTouchingSuspended: false })
        {
            CommitTap(first, arguments.affectorExport);
        }
        else
        {
            DiscoBallAffector.RemoveFromGame(arguments.bolts);
            mouseParams.Clear();
        }

        arguments.Clear();
    }

    private void CommitTap(Slot slot, Match3Game.InputAffectorExport export)
    {
        SwapParams swapParams = new()
        {
            startPosition = slot.position,
            swipeToPosition = slot.position,
            affectorExport = export,
        };
        game!.TapOnSlot(slot.position, swapParams);
        mouseParams.Clear();
    }

    private void CommitSwap(
        ref Match3Game.SwitchSlotsArguments arguments,
        Slot first,
        Slot partner,
        AffectorBase? affector
    )
    {
        arguments.pos1 = first.position;
        arguments.pos2 = partner.position;
        arguments.instant = true;
        bool isAccepted = game!.TrySwitchSlots(arguments);
        if (isAccepted)
        {
            affector?.OnBeforeDestroy();
        }
        else
        {
            TakeBackSwitch();
            DiscoBallAffector.RemoveFromGame(arguments.bolts);
        }

        mouseParams.Clear();
        if (isAccepted)
        {
            arguments.affectorExport.ExecuteOnAfterDestroy();
        }
    }

    /// <summary>
    /// Puts the two pieces back that the preview has exchanged, if the gesture doesn't become a move.
    /// </summary>
    private void TakeBackSwitch()
    {
        if (mouseParams is { isSlotSwitched: true, firstHitSlot: { } first, slotToSwitchWith: { } partner })
        {
            // A disco ball stays where it is.
            bool hasMoved = partner.chip == mouseParams.chip;
            if (hasMoved)
            {
                Slot.SwitchChips(first, partner, changePosition: true);
            }
        }

        mouseParams.isSlotSwitched = false;
    }
}
