namespace VxMatch3;

/// <summary>Keeps a cell free for the monster that lies over it; destructions pass through.</summary>
public sealed class MonsterElementSlotComponent : CellOccupant
{
    public override int sortingOrder => HitOrder.Monster;
    public override bool isPreventingOtherChipsToFallIntoSlot => true;
}
