namespace VxMatch3;

/// <remarks>
/// Answers what is possible in the cell. Most answers are yes when one of its components or locks says so.
/// </remarks>
public sealed partial class Slot
{
    public bool isSlotGravitySuspendedByComponent => Any(static c => c.isSlotGravitySuspended);
    public bool isSlotGravitySuspended =>
        isSlotGravitySuspendedByComponent || AnyLock(static l => l.isSlotGravitySuspended);

    /// <summary>
    /// Whether the paths of falling pieces end here. A piece that is falling through this cell doesn't end them.
    /// </summary>
    public bool isBlockForGravity =>
        AnyLock(static l => l.isSlotGravitySuspended) || Any(static c => c is not Chip && c.isSlotGravitySuspended);
    public bool isMoveIntoSlotSuspended =>
        Any(static c => c.isMoveIntoSlotSuspended) || AnyLock(static l => l.isSlotGravitySuspended);
    public bool isChipGravitySuspended => AnyLock(static l => l.isChipGravitySuspended);
    public bool isChipGeneratorSuspended => AnyLock(static l => l.isChipGeneratorSuspended);
    public bool isSlotMatchingSuspended =>
        AnyLock(static l => l.isSlotMatchingSuspended) || Any(static c => c.isSlotMatchingSuspended);

    /// <summary>
    /// Whether the contents can't be swapped now; <see cref="isSlotSwipingSuspended"/> asks the locks alone.
    /// </summary>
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

    /// <summary>Whether the cell has neither a piece nor something in its place.</summary>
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
    /// Whether a belt must wait for this cell. An empty generator makes its piece first; under a hat or a box it makes
    /// none, and the belt doesn't wait.
    /// </summary>
    public bool isMoveByConveyorSuspended =>
        (canGenerateChip && !isSomethingMoveableByGravityInSlot && isEmpty && !isSlotGravitySuspendedByComponent)
        || Any(static c => c.isMoveByConveyorSuspended);

    public bool hasCarpet => game.board.carpet.HasCarpet(position);
    public bool canCarpetSpreadFromHere => hasCarpet && !isBlockingCarpetSpread;
    public bool canBeTappedToActivate => chip?.canBeTappedToActivate == true;

    /// <summary>
    /// Whether a hammer has any effect here. It has none on a gingerbread man, a monster or a bare cell.
    /// </summary>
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

    /// <summary>Whether a scripted move forbids this swap; for walls, see <see cref="isSwipeSuspendedTo"/>.</summary>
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

    /// <summary>Whether this cell has a wall towards the other cell.</summary>
    public bool IsBlockingPassTo(Slot to) => IsBlockingPath(to.position - position);

    /// <summary>Whether a wall stands between the two cells, in either of them.</summary>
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
