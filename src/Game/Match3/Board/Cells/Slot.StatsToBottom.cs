namespace VxMatch3;

public sealed partial class Slot
{
    /// <summary>What lies on the way of a piece that a generator is about to make.</summary>
    public sealed class StatsToBottom
    {
        public int movingChips;

        /// <summary>Cells on the path that a new piece could still pass or rest in.</summary>
        public int totalDepth;
        public Chip? firstChipBelow;

        /// <summary>From the generator downwards, the generator first.</summary>
        public readonly List<Slot> pathSlots = [];
        public readonly List<ItemColor> availableColors = [];

        /// <summary>The pieces that already fall take the lowest free cells; the new one comes to rest just above them.</summary>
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
