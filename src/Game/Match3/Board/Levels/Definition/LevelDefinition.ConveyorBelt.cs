namespace VxMatch3;

public sealed partial class LevelDefinition
{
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
}
