using Corvella.Engine;

namespace VxMatch3;

public sealed partial class LevelDefinition
{
    public ConveyorBelts GetConveyorBelts()
    {
        ConveyorBelts belts = new();
        belts.Init(this);
        return belts;
    }

    /// <summary>Joins the belt cells of a level to straight segments, and the segments to belts.</summary>
    public sealed class ConveyorBelts
    {
        public List<ConveyorBelt> conveyorBeltList = [];
        public List<ConveyorBeltLinearSegment> linearSegmentsList = [];

        public void Init(LevelDefinition level)
        {
            linearSegmentsList.Clear();
            foreach (SlotDefinition slot in level.slots)
            {
                if (slot.isConveyorDirectionSet && !IsPartOfLinearSegmentList(slot))
                {
                    linearSegmentsList.Add(FillLinearSegmentFromSlot(level, slot));
                }
            }

            CreateConveyorBeltsFromSegments();
        }

        public bool IsPartOfConveyor(IntVector2 position) => conveyorBeltList.Exists(b => b.IsContaining(position));

        public bool IsPartOfConveyor(ConveyorBeltLinearSegment segment) =>
            conveyorBeltList.Exists(b => b.IsContaining(segment));

        public bool IsPartOfLinearSegmentList(SlotDefinition slot) =>
            linearSegmentsList.Exists(s => s.IsContaining(slot));

        private static ConveyorBeltLinearSegment FillLinearSegmentFromSlot(LevelDefinition level, SlotDefinition slot)
        {
            // Go back to the first cell.
            IntVector2 direction = slot.conveyorDirection;
            SlotDefinition first = slot;
            while (BeltCell(level, first.position - direction, direction) is { } previous)
            {
                first = previous;
            }

            // Add all cells from there on.
            ConveyorBeltLinearSegment segment = new();
            SlotDefinition? cell = first;
            while (cell != null)
            {
                segment.slotList.Add(cell);
                cell = BeltCell(level, cell.position + direction, direction);
            }

            return segment;
        }

        private static SlotDefinition? BeltCell(LevelDefinition level, IntVector2 position, IntVector2 direction)
        {
            SlotDefinition? slot = level.GetSlot(position);
            return slot is { isConveyorDirectionSet: true } && slot.conveyorDirection == direction ? slot : null;
        }

        private void CreateConveyorBeltsFromSegments()
        {
            conveyorBeltList.Clear();
            foreach (ConveyorBeltLinearSegment segment in linearSegmentsList)
            {
                if (IsPartOfConveyor(segment))
                {
                    continue;
                }

                ConveyorBeltLinearSegment? first = FirstSegmentOfChain(segment);
                ConveyorBelt? belt = first == null ? null : BeltFrom(first);
                if (belt != null)
                {
                    conveyorBeltList.Add(belt);
                }
                else
                {
                    Host.Current.Log.Error("CONVEYOR LIST HAS MULTIPLE ENTRIES");
                }
            }
        }

        /// <summary>Finds the first segment of a belt; in a loop, the given segment.</summary>
        private ConveyorBeltLinearSegment? FirstSegmentOfChain(ConveyorBeltLinearSegment segment)
        {
            ConveyorBeltLinearSegment first = segment;
            for (int steps = 0; steps <= linearSegmentsList.Count; steps++)
            {
                ConveyorBeltLinearSegment? prior = SegmentPriorTo(first);
                if (prior == null)
                {
                    return first;
                }

                bool isLoop = prior == segment;
                if (isLoop)
                {
                    return segment;
                }

                first = prior;
            }

            // The segments before the given one form a loop without it.
            return null;
        }

        /// <summary>Joins the segments from the first one on. Null if they run into the middle of a belt.</summary>
        private ConveyorBelt? BeltFrom(ConveyorBeltLinearSegment first)
        {
            ConveyorBelt belt = new();
            ConveyorBeltLinearSegment? segment = first;
            while (segment != null)
            {
                if (belt.segmentList.Contains(segment) || IsPartOfConveyor(segment))
                {
                    return null;
                }

                belt.segmentList.Add(segment);
                segment = SegmentAfter(segment);
                if (segment == first)
                {
                    belt.isLoop = true;
                    return belt;
                }
            }

            return belt;
        }

        private ConveyorBeltLinearSegment? SegmentPriorTo(ConveyorBeltLinearSegment segment) =>
            linearSegmentsList.Find(s => segment.IsContaining(s.exitPosition));

        private ConveyorBeltLinearSegment? SegmentAfter(ConveyorBeltLinearSegment segment) =>
            linearSegmentsList.Find(s => s.IsContaining(segment.exitPosition));
    }

    /// <summary>A conveyor belt: straight segments one after another, in a loop or from an entry to an exit.</summary>
    public sealed class ConveyorBelt
    {
        public List<ConveyorBeltLinearSegment> segmentList = [];
        public bool isLoop;

        public ConveyorBeltLinearSegment firstSegment => segmentList[0];
        public ConveyorBeltLinearSegment lastSegment => segmentList[^1];
        public IntVector2 firstPosition => firstSegment.enterSlot!.position;
        public IntVector2 lastPosition => lastSegment.exitSlot!.position;

        public bool IsContaining(IntVector2 position) => segmentList.Exists(s => s.IsContaining(position));

        public bool IsContaining(ConveyorBeltLinearSegment segment) => segmentList.Contains(segment);
    }

    /// <summary>A straight run of belt cells with one direction, in travel order.</summary>
    public sealed class ConveyorBeltLinearSegment
    {
        public List<SlotDefinition> slotList = [];

        public SlotDefinition? enterSlot => slotList.Count > 0 ? slotList[0] : null;
        public SlotDefinition? exitSlot => slotList.Count > 0 ? slotList[^1] : null;
        public IntVector2 direction => enterSlot?.conveyorDirection ?? IntVector2.zero;

        /// <summary>The position that the contents of the last cell move to.</summary>
        public IntVector2 exitPosition => exitSlot == null ? IntVector2.zero : exitSlot.position + direction;

        public bool IsContaining(IntVector2 position) => slotList.Exists(s => s.position == position);

        public bool IsContaining(SlotDefinition slot) => slotList.Contains(slot);
    }
}
