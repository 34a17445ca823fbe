namespace VxMatch3;

public sealed partial class Slot
{
    /// <summary>The components at the start of the latest hit. The cell's own list changes during a hit.</summary>
    private readonly List<SlotComponent> hitLayers = new(8);
    private int latestHit;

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
        bool areNeighboursSpared = false;
        int hit = StartHit();
        for (int i = 0; IsLayerLeft(hit, i) && !isStopped; i++)
        {
            SlotComponent component = hitLayers[i];
            bool isBlockingChip = component.isBlockingChip;
            SlotDestroyResolution resolution = component.OnDestroySlotComponent(destroyParams);
            if (resolution.isDestroyed)
            {
                destroyParams.chipsDestroyed += component is Chip ? 1 : 0;
                destroyParams.chipBlockersDestroyed += isBlockingChip ? 1 : 0;
            }

            destroyParams.isNeigbourDestroySuspended |= resolution.isNeigbourDestroySuspended;
            areNeighboursSpared |= resolution.isNeigbourDestroySuspendedForThisChipOnly;
            isStopped = resolution.stopPropagation;
        }

        CollectPointsAction.OnSlotDestroy(this, destroyParams);
        destroyParams.EndSlot(this);
        if (!isStopped && destroyParams.isHavingCarpet)
        {
            game.board.carpet.AddCarpetFromGame(position);
        }

        if (areNeighboursSpared)
        {
            destroyParams.AddSlotForSuspendedNeighbor(this);
        }
    }

    /// <summary>Tells the components that a cell next to this one is hit.</summary>
    public void OnDestroyNeighbourSlot(Slot slotBeingDestroyed, SlotDestroyParams destroyParams)
    {
        int hit = StartHit();
        for (int i = 0; IsLayerLeft(hit, i); i++)
        {
            if (hitLayers[i].OnDestroyNeighbourSlotComponent(slotBeingDestroyed, destroyParams).stopPropagation)
            {
                break;
            }
        }
    }

    /// <summary>Whether a match of these cells touches another cell that reacts to matches next to it.</summary>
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
        return ++latestHit;
    }

    /// <summary>
    /// Whether the hit still has a component to reach. A tapped bomb hits its own cell again during the first hit: the
    /// second hit then takes over all that is left, so that every component is hit once.
    /// </summary>
    private bool IsLayerLeft(int hit, int index) => hit == latestHit && index < hitLayers.Count;
}
