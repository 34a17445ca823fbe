using RepresentationSlot = VxMatch3.PopulateBoard.BoardRepresentation.RepresentationSlot;

namespace VxMatch3;

public sealed partial class PopulateBoard
{
    /// <summary>Three cells that get one colour so that one swap makes a match of them.</summary>
    public readonly struct PotentialMatch(RepresentationSlot a, RepresentationSlot b, RepresentationSlot c)
    {
        public readonly RepresentationSlot[] slotsThatNeedToBeTheSame = [a, b, c];
    }
}
