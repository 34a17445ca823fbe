namespace VxMatch3;

/// <summary>Keeps pieces out of a cell that a monster lies on. Doesn't stop hits.</summary>
public sealed class MonsterElementSlotComponent : CellOccupant
{
    public override int sortingOrder => HitOrder.Monster;
    public override bool isPreventingOtherChipsToFallIntoSlot => true;
}
