namespace Corvella.Cars;

/// <summary>What is heard only in the garage.</summary>
public enum WorkshopSound
{
    Drill,
    NutTight,
    Spray,
    SprayRattle,
    PartInPlace,
    PartOff,
    DoorOpen,
    DoorClose,
    CarHorn,
}
