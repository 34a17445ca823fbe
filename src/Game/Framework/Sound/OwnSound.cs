namespace Corvella.Framework;

/// <summary>Sounds that each have their own source, so that the game can ask whether a sound is playing.</summary>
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
