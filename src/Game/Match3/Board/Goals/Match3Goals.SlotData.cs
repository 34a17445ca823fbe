namespace VxMatch3;

public sealed partial class Match3Goals
{
    /// <summary>The present value of destroying one cell.</summary>
    public record struct SlotData
    {
        public Slot? slot;

        /// <summary>The goal value of the cell's content.</summary>
        public int score;

        /// <summary>1 when a carpet can still be laid on the cell.</summary>
        public int carpetScore;
        public int blockingLevel;

        /// <summary>Whether the cell counts for a goal.</summary>
        public bool isAvailableToSelect;

        /// <summary>A bonus for cells below a falling pickup: the closer to the pickup, the higher.</summary>
        public int fallingPickupScore;

        /// <summary>The part of the score that comes from goals of plain pieces.</summary>
        public int chipScore;

        public SlotData(Slot? slot, int score)
        {
            this.slot = slot;
            this.score = score;
        }

        public readonly int TotalScore(bool hasCarpet) => score + (hasCarpet ? carpetScore : 0);

        /// <summary>
        /// Whether the cell has layers left for another hit, besides those that are already on their way.
        /// </summary>
        public readonly bool IsDestroyable(int additionalLevelsDown) =>
            slot != null
            && !slot.isDestroySuspended
            && slot.IsAboutToBeDestroyedLocksCount() + additionalLevelsDown <= slot.maxBlockerLevel;
    }

    /// <summary>A cell with its value as a missile's target.</summary>
    public readonly record struct SlotWithScore(Slot slot, int score);
}
