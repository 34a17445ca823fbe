namespace VxMatch3;

/// <summary>A gap that keeps its cell empty: on a belt it travels like a piece, elsewhere it is a hole for good.</summary>
public sealed class EmptyConveyorSpace : CellOccupant
{
    public override bool isPreventingOtherChipsToFallIntoSlot => true;
}
