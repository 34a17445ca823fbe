namespace VxMatch3;

/// <summary>
/// One destruction, as handed to each cell and component that it reaches: its cause, and its results so far.
/// </summary>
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

    /// <summary>Whether the destruction lays carpet in the cells that it hits.</summary>
    public bool isHavingCarpet;
    public bool isCreatingPowerupFromThisMatch;

    /// <summary>
    /// Whether the cells next to all hit cells are spared; see also <see cref="slotsWithSuspendCheckNeighbor"/>.
    /// </summary>
    public bool isNeigbourDestroySuspended;
    public bool isExplosion;
    public int goalsCollected;
    public IntVector2 explosionCentre;
    public bool isRocketStopped;
    public SwapParams? swapParams;

    // These three count for one cell at a time: StartSlot and EndSlot reset them.
    public int chipBlockersDestroyed;
    public int chipsDestroyed;
    public int scoreAdded;

    public List<Chip>? chipsAvailableForPowerupCreateAnimation;

    /// <summary>The hit cells whose neighbours are spared.</summary>
    public List<Slot>? slotsWithSuspendCheckNeighbor;

    public bool isFromSwapOrTap => isFromTap || isFromSwap;

    /// <summary>Whether contents next to the hit cells are spared: a match hits them, most blasts don't.</summary>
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

    /// <summary>Counts the item at once if an unfinished goal asks for it.</summary>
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
