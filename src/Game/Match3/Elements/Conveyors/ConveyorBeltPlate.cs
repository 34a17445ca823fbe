namespace VxMatch3;

/// <summary>The plate that every cell of a conveyor belt carries along.</summary>
public sealed class ConveyorBeltPlate : SlotComponent
{
    public override bool isMovingWithConveyor => true;
}
