namespace VxMatch3;

/// <summary>Keeps a cell free for the monster that lies over it; destructions pass through.</summary>
public sealed class MonsterElementSlotComponent : CellOccupant
{
    public override int sortingOrder => 1000;
    public override bool isPreventingOtherChipsToFallIntoSlot => true;
}
