namespace VxMatch3;

public sealed partial class Match3Goals
{
    /// <summary>What destroying one cell is worth at the moment.</summary>
    public record struct SlotData
    {
        public Slot? slot;

        /// <summary>The goal value of the cell's content.</summary>
        public int score;

        /// <summary>1 when a carpet can still be laid on the cell.</summary>
        public int carpetScore;
        public int blockingLevel;
        public bool isAvailableToSelect;

        /// <summary>Higher the closer the cell lies below a falling pickup.</summary>
        public int fallingPickupScore;

        /// <summary>The part of the score that comes from goals of plain pieces.</summary>
        public int chipScore;

        public SlotData(Slot? slot, int score)
        {
            this.slot = slot;
            this.score = score;
        }

        public readonly int TotalScore(bool hasCarpet) => score + (hasCarpet ? carpetScore : 0);

        public readonly bool IsDestroyable(int additionalLevelsDown) =>
            slot != null
            && !slot.isDestroySuspended
            && slot.IsAboutToBeDestroyedLocksCount() + additionalLevelsDown <= slot.maxBlockerLevel;
    }

    /// <summary>A cell with its value as a missile's target.</summary>
    public readonly record struct SlotWithScore(Slot slot, int score);
}
