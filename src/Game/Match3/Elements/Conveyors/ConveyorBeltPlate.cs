namespace VxMatch3;

/// <summary>A plate under a cell's contents on a conveyor belt. It moves with the contents.</summary>
public sealed class ConveyorBeltPlate : SlotComponent
{
    public override bool isMovingWithConveyor => true;
}
