namespace VxMatch3;

/// <remarks>What may happen in the cell: true when any of its components, or any lock over it, says so.</remarks>
public sealed partial class Slot
{
    public bool isSlotGravitySuspendedByComponent => Any(static c => c.isSlotGravitySuspended);
    public bool isSlotGravitySuspended =>
        isSlotGravitySuspendedByComponent || AnyLock(static l => l.isSlotGravitySuspended);

    /// <summary>Ends the paths of falling pieces here; a piece that is itself falling doesn't.</summary>
    public bool isBlockForGravity =>
        AnyLock(static l => l.isSlotGravitySuspended) || Any(static c => c is not Chip && c.isSlotGravitySuspended);
    public bool isMoveIntoSlotSuspended =>
        Any(static c => c.isMoveIntoSlotSuspended) || AnyLock(static l => l.isSlotGravitySuspended);
    public bool isChipGravitySuspended => AnyLock(static l => l.isChipGravitySuspended);
    public bool isChipGeneratorSuspended => AnyLock(static l => l.isChipGeneratorSuspended);
    public bool isSlotMatchingSuspended =>
        AnyLock(static l => l.isSlotMatchingSuspended) || Any(static c => c.isSlotMatchingSuspended);
    public bool isSlotSwapSuspended =>
        Any(static c => c.isSlotSwapSuspended) || isSlotMatchingSuspended || isSlotGravitySuspended;
    public bool isTapToActivateSuspended => isSlotMatchingSuspended || isSlotGravitySuspended;
    public bool isSlotTouchingSuspended =>
        AnyLock(static l => l.isSlotTouchingSuspended) || Any(static c => c.isSlotTapSuspended);
    public bool isSlotSwipingSuspended => AnyLock(static l => l.isSlotSwipeSuspended);
    public bool isDestroySuspended => AnyLock(static l => l.isDestroySuspended);
    public bool isLockedForDiscoBomb => AnyLock(static l => l.isAvailableForDiscoBombSuspended);
    public bool isAttachGrowingElementSuspended =>
        AnyLock(static l => l.isAttachGrowingElementSuspended) || Any(static c => c.isAttachGrowingElementSuspended);
    public bool isPowerupReplacementSuspended =>
        AnyLock(static l => l.isPowerupReplacementSuspended) || Any(static c => c.isPowerupReplacementSuspended);

    public bool isPreventingOtherChipsToFallIntoSlot => Any(static c => c.isPreventingOtherChipsToFallIntoSlot);
    public bool isEmpty => !isPreventingOtherChipsToFallIntoSlot;
    public bool isDestroyedByMatchingNextTo => Any(static c => c.isDestroyedByMatchingNextTo);
    public bool isMovingElementRequired => Any(static c => c.isMovingElementRequired);
    public bool isBlockingCarpetSpread => Any(static c => c.isBlockingCarpetSpread);
    public bool isCreatePowerupWithThisSlotSuspended => Any(static c => c.isCreatePowerupWithThisSlotSuspended);
    public bool isBlockingBurriedElement => Any(static c => c.isBlockingBurriedElement);
    public bool isMoving => Any(static c => c.isMoving);
    public bool isPlaceBubbleSuspended => Any(static c => c.isPlaceBubbleSuspended);
    public bool isPreventingGravity => Any(static c => c.isPreventingGravity);
    public bool hasColorSlate => Any(static c => c is SlotColorSlate);

    public bool isSomethingMoveableByGravityInSlot => Any(static c => c.isMovedByGravity);

    /// <summary>
    /// A belt must not carry an empty generator away from the piece that it is about to make. Under a hat or a box it makes
    /// none, and the belt would wait for ever.
    /// </summary>
    public bool isMoveByConveyorSuspended =>
        (canGenerateChip && !isSomethingMoveableByGravityInSlot && isEmpty && !isSlotGravitySuspendedByComponent)
        || Any(static c => c.isMoveByConveyorSuspended);

    public bool hasCarpet => game.board.carpet.HasCarpet(position);
    public bool canCarpetSpreadFromHere => hasCarpet && !isBlockingCarpetSpread;
    public bool canBeTappedToActivate => chip?.canBeTappedToActivate == true;

    /// <summary>A hammer would do something here. A gingerbread man, a monster and a bare cell stand any blow.</summary>
    public bool canBeSmashed =>
        !isDestroySuspended
        && (
            chip is { canBeDestroyed: true }
            || totalBlockerLevel > 0
            || isDestroyedByMatchingNextTo
            || game.board.carpet.IsPossibleToAddCarpet(position)
        );

    public float lastMoveTime => chip?.lastMoveTime ?? 0;
    public long lastMoveFrameIndex => chip?.lastMoveFrameIndex ?? 0;

    public int totalBlockerLevel => Sum(static c => c.blockerLevel);
    public int totalBlockerLevelForFalling => Sum(static c => c.isBlockingChip ? c.blockerLevel : 0);

    public int maxBlockerLevel
    {
        get
        {
            int max = 0;
            for (int i = 0; i < components.Count; i++)
            {
                max = Math.Max(max, components[i].blockerLevel);
            }

            return max;
        }
    }

    public bool isSlotGravitySuspendedByComponentOtherThan(SlotComponent component)
    {
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] != component && components[i].isSlotGravitySuspended)
            {
                return true;
            }
        }

        return false;
    }

    public bool isSlotSwipingSuspendedForSlot(Slot? other)
    {
        for (int i = 0; i < setSlotLocks.Count; i++)
        {
            if (setSlotLocks[i].GetIsSwappingSuspended(other))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>A wall of this cell stands between it and the other cell.</summary>
    public bool IsBlockingPassTo(Slot to) => IsBlockingPath(to.position - position);

    /// <summary>A wall stands between the two cells, on either side.</summary>
    public bool isSwipeSuspendedTo(Slot other) => IsBlockingPassTo(other) || other.IsBlockingPassTo(this);

    public bool CanAttachGrowingElement() =>
        !isAttachGrowingElementSuspended && !isDestroySuspended && (chip != null || isEmpty);

    public bool CanParticipateInDiscoBombAffectedArea(ItemColor itemColor, bool replaceWithBombs)
    {
        if (chip == null || !chip.canFormColorMatches || chip.itemColor != itemColor || isLockedForDiscoBomb)
        {
            return false;
        }

        for (int i = 0; i < components.Count; i++)
        {
            if (components[i].IsAvailableForDiscoBombSuspended(replaceWithBombs))
            {
                return false;
            }
        }

        return true;
    }

    public bool IsCompatibleWithPickupGoal(Match3Goals.ChipTypeDef chipTypeDef)
    {
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i].IsCompatibleWithPickupGoal(chipTypeDef))
            {
                return true;
            }
        }

        return game.board.burriedElements.IsCompatibleWithPickupGoal(this, chipTypeDef)
            || game.board.monsterElements.IsCompatibleWithPickupGoal(this, chipTypeDef);
    }

    private bool Any(Func<SlotComponent, bool> answersYes)
    {
        for (int i = 0; i < components.Count; i++)
        {
            if (answersYes(components[i]))
            {
                return true;
            }
        }

        return false;
    }

    private int Sum(Func<SlotComponent, int> count)
    {
        int sum = 0;
        for (int i = 0; i < components.Count; i++)
        {
            sum += count(components[i]);
        }

        return sum;
    }
}
