namespace VxMatch3;

public sealed partial class Slot
{
    /// <summary>What the latest hit finds in the cell; layers come and go while it works through them.</summary>
    private readonly List<SlotComponent> hitLayers = new(8);
    private int latestHit;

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
    }

    /// <summary>A cell next to this one is destroyed.</summary>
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

    private int StartHit()
    {
        hitLayers.Clear();
        hitLayers.AddRange(components);
        return ++latestHit;
    }

    /// <summary>
    /// A tapped bomb hits its own cell again from within the tap's hit. The inner hit takes all layers that are left, and
    /// the outer one ends there: every layer is hit once.
    /// </summary>
    private bool IsLayerLeft(int hit, int index) => hit == latestHit && index < hitLayers.Count;
}
