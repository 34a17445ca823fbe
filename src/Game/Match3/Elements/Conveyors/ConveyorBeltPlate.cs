namespace VxMatch3;

/// <summary>The plate under the contents of a conveyor belt's cell, which moves with them.</summary>
public sealed class ConveyorBeltPlate : SlotComponent
{
    public override bool isMovingWithConveyor => true;
}
