namespace VxMatch3;

/// <content>Hands the finished gesture to the game.</content>
public sealed partial class PlayerInput
{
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
            CommitTap(ref arguments, first);
            return;
        }
        else
        {
            DiscoBallAffector.RemoveFromGame(arguments.bolts);
            mouseParams.Clear();
        }

        arguments.Clear();
    }

    private void CommitTap(ref Match3Game.SwitchSlotsArguments arguments, Slot slot)
    {
        SwapParams swapParams = new()
        {
            startPosition = slot.position,
            swipeToPosition = slot.position,
            affectorExport = arguments.affectorExport,
        };
        game!.TapOnSlot(slot.position, swapParams);
        arguments.Clear();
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
    /// Puts the two pieces back that the preview exchanged, when no move comes of it: otherwise the player would
    /// have moved for free.
    /// </summary>
    private void TakeBackSwitch()
    {
        if (
            mouseParams
                is { isSlotSwitched: true, firstHitSlot: { } first, slotToSwitchWith: { } partner, chip: { } chip }
            && partner.chip == chip
        )
        {
            Slot.SwitchChips(first, partner, changePosition: true);
        }

        mouseParams.isSlotSwitched = false;
    }
}
