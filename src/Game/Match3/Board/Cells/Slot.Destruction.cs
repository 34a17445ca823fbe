namespace VxMatch3;

public sealed partial class Slot
{
    /// <summary>A match, a tap or a powerup reaches this cell: its components take the hit in their order.</summary>
    public void OnDestroySlot(SlotDestroyParams destroyParams)
    {
        if (isDestroySuspended)
        {
            return;
        }

        destroyParams.StartSlot(this);
        bool isStopped = false;
        bool isNeighbourDestroySuspended = false;
        CopyComponentsToTemporaryList();
        // A tapped bomb destroys its own cell again from within this walk. The inner walk reuses and empties the list,
        // which ends this one: every layer is hit once.
        for (int i = 0; i < tempSlotComponentsList.Count && !isStopped; i++)
        {
            SlotComponent component = tempSlotComponentsList[i];
            bool isBlockingChip = component.isBlockingChip;
            SlotDestroyResolution resolution = component.OnDestroySlotComponent(destroyParams);
            if (resolution.isDestroyed)
            {
                destroyParams.chipsDestroyed += component is Chip ? 1 : 0;
                destroyParams.chipBlockersDestroyed += isBlockingChip ? 1 : 0;
            }

            destroyParams.isNeigbourDestroySuspended |= resolution.isNeigbourDestroySuspended;
            isNeighbourDestroySuspended |= resolution.isNeigbourDestroySuspendedForThisChipOnly;
            isStopped = resolution.stopPropagation;
        }

        CollectPointsAction.OnSlotDestroy(this, destroyParams);
        destroyParams.EndSlot(this);
        if (!isStopped && destroyParams.isHavingCarpet)
        {
            game.board.carpet.AddCarpetFromGame(position);
        }

        if (isNeighbourDestroySuspended)
        {
            destroyParams.AddSlotForSuspendedNeighbor(this);
        }

        tempSlotComponentsList.Clear();
    }

    /// <summary>A cell next to this one is destroyed.</summary>
    public void OnDestroyNeighbourSlot(Slot slotBeingDestroyed, SlotDestroyParams destroyParams)
    {
        CopyComponentsToTemporaryList();
        for (int i = 0; i < tempSlotComponentsList.Count; i++)
        {
            SlotComponent component = tempSlotComponentsList[i];
            if (component.OnDestroyNeighbourSlotComponent(slotBeingDestroyed, destroyParams).stopPropagation)
            {
                break;
            }
        }

        tempSlotComponentsList.Clear();
    }

    /// <summary>Does a match of these cells touch a cell outside it that reacts to matches next to it?</summary>
    public static bool HasNeighboursAffectedByMatchingSlots(List<Slot> matchingSlots, Match3Game game)
    {
        for (int i = 0; i < matchingSlots.Count; i++)
        {
            foreach (IntVector2 direction in IntVector2.upDownLeftRight)
            {
                Slot? neighbour = game.board.GetSlot(matchingSlots[i].position + direction);
                if (neighbour?.isDestroyedByMatchingNextTo == true && !matchingSlots.Contains(neighbour))
                {
                    return true;
                }
            }
        }

        return false;
    }

    private void CopyComponentsToTemporaryList()
    {
        tempSlotComponentsList.Clear();
        tempSlotComponentsList.AddRange(components);
    }
}
