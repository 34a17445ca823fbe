namespace VxMatch3;

/// <summary>Travels with one destruction through cells and components: where it comes from and what it has hit so far.</summary>
public sealed class SlotDestroyParams
{
    public bool isFromTap;
    public bool isFromSwap;
    public bool isHitByBomb;
    public ChipType bombType;

    /// <summary>Seconds before a powerup hit by this destruction fires.</summary>
    public float activationDelay;
    public Island? matchIsland;
    public bool isBombAllowingNeighbourDestroy;
    public bool isHavingCarpet;
    public bool isCreatingPowerupFromThisMatch;
    public bool isNeigbourDestroySuspended;
    public bool isExplosion;
    public int goalsCollected;
    public IntVector2 explosionCentre;
    public bool isRocketStopped;
    public SwapParams? swapParams;

    // Counted for one cell at a time, from StartSlot to EndSlot.
    public int chipBlockersDestroyed;
    public int chipsDestroyed;
    public int scoreAdded;

    public List<Chip>? chipsAvailableForPowerupCreateAnimation;
    public List<Slot>? slotsWithSuspendCheckNeighbor;

    public bool isFromSwapOrTap => isFromTap || isFromSwap;

    /// <summary>A powerup's blast breaks only what it covers, unless it says otherwise; a match hits what stands next to it.</summary>
    public bool isSparingNeighbours => isHitByBomb && !isBombAllowingNeighbourDestroy;

    public void StartSlot(Slot slot) => ResetSlotCounters();

    public void EndSlot(Slot slot) => ResetSlotCounters();

    public void AddChipForPowerupCreateAnimation(Chip chip)
    {
        chipsAvailableForPowerupCreateAnimation ??= [];
        chipsAvailableForPowerupCreateAnimation.Add(chip);
    }

    public void AddSlotForSuspendedNeighbor(Slot slot)
    {
        slotsWithSuspendCheckNeighbor ??= [];
        if (!slotsWithSuspendCheckNeighbor.Contains(slot))
        {
            slotsWithSuspendCheckNeighbor.Add(slot);
        }
    }

    public bool IsNeigborDestraySuspended(Slot slot) => slotsWithSuspendCheckNeighbor?.Contains(slot) == true;

    /// <summary>Counts one pickup at once when the board has an unfinished goal for the item.</summary>
    public void CollectGoal(Match3Game game, Match3Goals.ChipTypeDef item)
    {
        Match3Goals.GoalBase? goal = game.goals.GetActiveGoal(item);
        if (goal != null)
        {
            goalsCollected++;
            game.OnPickupGoal(new GoalCollectParams(goal, this));
        }
    }

    private void ResetSlotCounters()
    {
        chipBlockersDestroyed = 0;
        chipsDestroyed = 0;
        scoreAdded = 0;
    }
}
