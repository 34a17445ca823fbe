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

    /// <summary>The belts of a level, found by joining its belt cells.</summary>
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
            IntVector2 direction = slot.conveyorDirection;
            SlotDefinition first = slot;
            while (NextInRun(level, first.position - direction, direction) is { } previous)
            {
                first = previous;
            }

            ConveyorBeltLinearSegment segment = new();
            for (
                SlotDefinition? cell = first;
                cell != null;
                cell = NextInRun(level, cell.position + direction, direction)
            )
            {
                segment.slotList.Add(cell);
            }

            return segment;
        }

        private static SlotDefinition? NextInRun(LevelDefinition level, IntVector2 position, IntVector2 direction) =>
            level.GetSlot(position) is { isConveyorDirectionSet: true } slot && slot.conveyorDirection == direction
                ? slot
                : null;

        private void CreateConveyorBeltsFromSegments()
        {
            conveyorBeltList.Clear();
            foreach (ConveyorBeltLinearSegment segment in linearSegmentsList)
            {
                if (IsPartOfConveyor(segment))
                {
                    continue;
                }

                ConveyorBelt? belt = FirstSegmentOfChain(segment) is { } first ? BeltFrom(first) : null;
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

        /// <summary>Finds the first segment of a belt; null when the segments don't form a single belt.</summary>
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

                if (prior == segment)
                {
                    return segment;
                }

                first = prior;
            }

            return null;
        }

        private ConveyorBelt? BeltFrom(ConveyorBeltLinearSegment first)
        {
            ConveyorBelt belt = new();
            for (ConveyorBeltLinearSegment? segment = first; segment != null; segment = SegmentAfter(segment))
            {
                if (segment == first && belt.segmentList.Count > 0)
                {
                    belt.isLoop = true;
                    break;
                }

                if (belt.segmentList.Contains(segment) || IsPartOfConveyor(segment))
                {
                    return null;
                }

                belt.segmentList.Add(segment);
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

        /// <summary>The cell into which the segment moves its last content.</summary>
        public IntVector2 exitPosition => exitSlot == null ? IntVector2.zero : exitSlot.position + direction;

        public bool IsContaining(IntVector2 position) => slotList.Exists(s => s.position == position);

        public bool IsContaining(SlotDefinition slot) => slotList.Contains(slot);
    }
}
