namespace VxMatch3;

/// <summary>
/// A hole that keeps its cell empty. On a belt, the hole moves like a piece; elsewhere, it stays for ever.
/// </summary>
public sealed class EmptyConveyorSpace : CellOccupant
{
    public override bool isPreventingOtherChipsToFallIntoSlot => true;
}
