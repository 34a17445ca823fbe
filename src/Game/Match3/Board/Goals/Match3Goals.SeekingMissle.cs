namespace VxMatch3;

// Finds the best targets for a seeking missile.
public sealed partial class Match3Goals
{
    // The result and the candidates of the latest search.
    public readonly List<Slot> bestSlotsForSeekingMissle = [];
    public readonly List<SlotData> potentialSlotsForSeekingMissle = [];
    public readonly List<SlotData> potentialSlotsForSeekingMissleJustBlockers = [];
    public readonly List<SlotWithScore> potentialSlotsForSeekingMissleWithChip = [];

    /// <summary>Finds the most valuable cells. The next call reuses the list.</summary>
    public List<Slot> BestSlotsForSeekingMissle(Match3Game game, Slot originSlot)
    {
        bool hasCarpet = StartTargetSearch(game, originSlot);
        potentialSlotsForSeekingMissle.Clear();
        int bestScore = 0;
        foreach (SlotData data in slotData!)
        {
            if (IsTarget(data, hasCarpet))
            {
                bestScore = Math.Max(bestScore, ScoreWithBonus(data, hasCarpet));
                potentialSlotsForSeekingMissle.Add(data);
            }
        }

        foreach (SlotData data in potentialSlotsForSeekingMissle)
        {
            if (ScoreWithBonus(data, hasCarpet) == bestScore)
            {
                bestSlotsForSeekingMissle.Add(data.slot!);
            }
        }

        return BestSlotsOrBlockers();
    }

    /// <summary>
    /// Finds the most valuable cells for a missile that carries a powerup, by the area that the powerup would hit.
    /// </summary>
    public List<Slot> BestSlotsForSeekingMissleWithChip(Match3Game game, Slot originSlot, ChipType otherChipType)
    {
        bool hasCarpet = StartTargetSearch(game, originSlot);
        potentialSlotsForSeekingMissleWithChip.Clear();
        int bestScore = 0;
        foreach (SlotData data in slotData!)
        {
            if (data.slot != originSlot && IsTarget(data, hasCarpet))
            {
                List<Slot> area = game.GetAreaOfEffect(otherChipType, data.slot!.position);
                int score = AreaScore(data, area, hasCarpet);
                bestScore = Math.Max(bestScore, score);
                potentialSlotsForSeekingMissleWithChip.Add(new SlotWithScore(data.slot, score));
            }
        }

        foreach (SlotWithScore candidate in potentialSlotsForSeekingMissleWithChip)
        {
            if (candidate.score == bestScore)
            {
                bestSlotsForSeekingMissle.Add(candidate.slot);
            }
        }

        return BestSlotsOrBlockers();
    }

    private static bool IsTarget(in SlotData data, bool hasCarpet)
    {
        bool canTakeCarpet = hasCarpet && data.carpetScore > 0;
        bool isUseful = data.isAvailableToSelect || canTakeCarpet;
        return isUseful && data.IsDestroyable(additionalLevelsDown: 0);
    }

    private static int ScoreWithBonus(in SlotData data, bool hasCarpet) =>
        data.TotalScore(hasCarpet) + data.fallingPickupScore;

    /// <summary>Refreshes the data and the list of blockers. Returns whether the missile can carry carpet.</summary>
    private bool StartTargetSearch(Match3Game game, Slot originSlot)
    {
        bestSlotsForSeekingMissle.Clear();
        potentialSlotsForSeekingMissleJustBlockers.Clear();
        FillSlotData(game);
        foreach (SlotData data in slotData!)
        {
            if (data.blockingLevel > 0)
            {
                potentialSlotsForSeekingMissleJustBlockers.Add(data);
            }
        }

        return originSlot.canCarpetSpreadFromHere || CanCarpetSpreadFromAny(originSlot.neigbourSlots);
    }

    private int AreaScore(in SlotData candidate, List<Slot> area, bool hasCarpet)
    {
        int goalsCount = 0;
        int obstacles = 0;
        int bonusPerCell = candidate.fallingPickupScore;
        foreach (Slot slot in area)
        {
            SlotData data = DataAt(slot);
            goalsCount += data.TotalScore(hasCarpet) + bonusPerCell;
            bool isOnlyObstacle = data.score == 0 && data.blockingLevel > 0;
            obstacles += isOnlyObstacle ? 1 : 0;
        }

        ActionScore score = new(goalsCount, powerupsCreated: 0, obstacles);
        return score.GoalsAndObstaclesScore(goalsFactor: 2);
    }

    /// <summary>
    /// The best targets. If there are none, the last blocker and all blockers with the same number of layers.
    /// </summary>
    private List<Slot> BestSlotsOrBlockers()
    {
        if (bestSlotsForSeekingMissle.Count > 0 || potentialSlotsForSeekingMissleJustBlockers.Count == 0)
        {
            return bestSlotsForSeekingMissle;
        }

        int level = potentialSlotsForSeekingMissleJustBlockers[^1].blockingLevel;
        foreach (SlotData data in potentialSlotsForSeekingMissleJustBlockers)
        {
            if (data.blockingLevel == level)
            {
                bestSlotsForSeekingMissle.Add(data.slot!);
            }
        }

        return bestSlotsForSeekingMissle;
    }
}
