namespace VxMatch3;

public sealed partial class Slot
{
    /// <summary>The path that a new piece of a generator would take, and the pieces on it.</summary>
    public sealed class StatsToBottom
    {
        /// <summary>The number of falling pieces on the path.</summary>
        public int movingChips;

        /// <summary>The number of cells on the path above the first piece at rest.</summary>
        public int totalDepth;
        public Chip? firstChipBelow;

        /// <summary>From the generator downwards, the generator first.</summary>
        public readonly List<Slot> pathSlots = [];

        /// <summary>Filled by the generator: the colours that it may choose from.</summary>
        public readonly List<ItemColor> availableColors = [];

        /// <summary>Where the new piece will come to rest: just above those that are falling already.</summary>
        public Slot landingSlot => GetPathSlot(Math.Max(totalDepth - movingChips - 1, 0));

        public void Clear()
        {
            pathSlots.Clear();
            availableColors.Clear();
            movingChips = 0;
            totalDepth = 0;
            firstChipBelow = null;
        }

        public void Fill(Slot firstSlot)
        {
            Clear();
            GetStatsToBottom(firstSlot, this);
        }

        public Slot GetPathSlot(int placesToGoDown) => pathSlots[Math.Clamp(placesToGoDown, 0, pathSlots.Count - 1)];

        public void TryAddChip(Chip? chip) => firstChipBelow ??= chip;
    }
}
