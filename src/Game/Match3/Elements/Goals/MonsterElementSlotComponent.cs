namespace VxMatch3;

/// <summary>Keeps pieces out of a cell that a monster lies on. Hits pass through it.</summary>
public sealed class MonsterElementSlotComponent : CellOccupant
{
    public override int sortingOrder => HitOrder.Monster;
    public override bool isPreventingOtherChipsToFallIntoSlot => true;
}
