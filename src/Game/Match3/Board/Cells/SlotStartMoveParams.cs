namespace VxMatch3;

/// <summary>Tells the components of a cell that one of them has started to move from cell to cell.</summary>
public readonly record struct SlotStartMoveParams(Slot fromSlot, Slot toSlot, SlotComponent slotComponent);
