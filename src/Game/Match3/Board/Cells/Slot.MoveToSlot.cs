namespace VxMatch3;

public sealed partial class Slot
{
    /// <summary>The ways in which a piece comes into a cell.</summary>
    public enum MoveToSlotType
    {
        Gravity = 0,

        /// <summary>A diagonal slide around an obstacle.</summary>
        Sandflow = 1,
        Portal = 2,

        /// <summary>A jump over a gap in the board.</summary>
        Jump = 3,
    }

    /// <summary>A cell that the contents of this cell may move to.</summary>
    public readonly record struct MoveToSlot(MoveToSlotType type, Slot slot);
}
