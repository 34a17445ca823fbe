namespace Corvella.Cars;

/// <summary>The sounds that only the workshop plays.</summary>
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
