namespace Corvella.Cars;

/// <summary>The sounds that are played only in the garage.</summary>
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
