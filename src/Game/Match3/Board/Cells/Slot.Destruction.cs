namespace VxMatch3;

public sealed partial class Slot
{
    /// <summary>The components at the start of the latest hit. The hit changes the cell's own list.</summary>
    private readonly List<SlotComponent> hitLayers = new(8);
    private int latestHitId;

    /// <summary>
    /// Passes the hit of a match, a tap or a powerup to the components in their order, until one stops it.
    /// </summary>
    public void OnDestroySlot(SlotDestroyParams destroyParams)
    {
        if (isDestroySuspended)
        {
            return;
        }

        destroyParams.StartSlot(this);
        bool isStopped = false;
        bool isSparingNeighboursOfThisCell = false;
        int hitId = StartHit();
        // A bomb or rocket that fires hits its own cell again. The new hit reaches all that is left, and this hit ends.
        for (int i = 0; IsLayerLeft(hitId, i) && !isStopped; i++)
        {
            SlotComponent component = hitLayers[i];
            SlotDestroyResolution resolution = component.OnDestroySlotComponent(destroyParams);
            if (resolution.isDestroyed)
            {
                destroyParams.chipsDestroyed += component is Chip ? 1 : 0;
                destroyParams.chipBlockersDestroyed += component.isBlockingChip ? 1 : 0;
            }

            destroyParams.isNeigbourDestroySuspended |= resolution.isNeigbourDestroySuspended;
            isSparingNeighboursOfThisCell |= resolution.isNeigbourDestroySuspendedForThisChipOnly;
            isStopped = resolution.stopPropagation;
        }

        CollectPointsAction.OnSlotDestroy(this, destroyParams);
        destroyParams.EndSlot(this);
        bool isFloorHit = !isStopped;
        if (isFloorHit && destroyParams.isHavingCarpet)
        {
            game.board.carpet.AddCarpetFromGame(position);
        }

        if (isSparingNeighboursOfThisCell)
        {
            destroyParams.AddSlotForSuspendedNeighbor(this);
        }
    }

    /// <summary>Tells the components that a cell next to this one is hit.</summary>
    public void OnDestroyNeighbourSlot(Slot slotBeingDestroyed, SlotDestroyParams destroyParams)
    {
        int hitId = StartHit();
        bool isStopped = false;
        for (int i = 0; IsLayerLeft(hitId, i) && !isStopped; i++)
        {
            SlotComponent component = hitLayers[i];
            isStopped = component.OnDestroyNeighbourSlotComponent(slotBeingDestroyed, destroyParams).stopPropagation;
        }
    }

    /// <summary>Whether a match of these cells is next to a cell that reacts to it.</summary>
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

    private int StartHit()
    {
        hitLayers.Clear();
        hitLayers.AddRange(components);
        latestHitId++;
        return latestHitId;
    }

    private bool IsLayerLeft(int hitId, int index) => hitId == latestHitId && index < hitLayers.Count;
}
