namespace VxMatch3;

/// <summary>The first move of a component after a rest.</summary>
public readonly record struct SlotStartMoveParams(Slot fromSlot, Slot toSlot, SlotComponent slotComponent);
