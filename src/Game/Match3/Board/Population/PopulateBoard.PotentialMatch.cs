using RepresentationSlot = VxMatch3.PopulateBoard.BoardRepresentation.RepresentationSlot;

namespace VxMatch3;

public sealed partial class PopulateBoard
{
    /// <summary>Three cells that one swap brings together. They match if they have the same colour.</summary>
    public readonly struct PotentialMatch(RepresentationSlot a, RepresentationSlot b, RepresentationSlot c)
    {
        public readonly RepresentationSlot[] slotsThatNeedToBeTheSame = [a, b, c];
    }
}
