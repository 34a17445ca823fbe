namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>A straight run of belt cells with one direction, in travel order.</summary>
    public sealed class ConveyorBeltLinearSegment
    {
        public List<SlotDefinition> slotList = [];

        public SlotDefinition? enterSlot => slotList.Count > 0 ? slotList[0] : null;
        public SlotDefinition? exitSlot => slotList.Count > 0 ? slotList[^1] : null;
        public IntVector2 direction => enterSlot?.conveyorDirection ?? IntVector2.zero;

        /// <summary>The cell into which the segment moves its last content.</summary>
        public IntVector2 exitPosition => exitSlot == null ? IntVector2.zero : exitSlot.position + direction;

        public bool IsContaining(IntVector2 position) => slotList.Exists(s => s.position == position);

        public bool IsContaining(SlotDefinition slot) => slotList.Contains(slot);
    }
}
