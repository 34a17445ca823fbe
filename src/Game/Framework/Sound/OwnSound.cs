namespace Corvella.Framework;

/// <summary>Sounds with their own source, so that the game can ask whether one is playing.</summary>
public enum OwnSound
{
    TackAgrees,
    TackWonders,
    TackIsDelighted,
    PosyAgrees,
    PosyWonders,
    PosyIsDelighted,
    Munch,
    Shuffle,
}
