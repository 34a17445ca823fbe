namespace Corvella.Framework;

/// <summary>What sounds beside the kinds of effects.</summary>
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
