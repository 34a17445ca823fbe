namespace VxMatch3;

/// <summary>What a component answers when a destruction reaches it: was it hit, and how far may the destruction go on.</summary>
public readonly record struct SlotDestroyResolution(
    bool isDestroyed = false,
    bool stopPropagation = false,
    bool isNeigbourDestroySuspended = false,
    bool isNeigbourDestroySuspendedForThisChipOnly = false
)
{
    /// <summary>The destruction passes as if the component weren't there.</summary>
    public static SlotDestroyResolution Ignored => default;

    /// <summary>The component lost a layer; what lies below it and the cells next to it are spared.</summary>
    public static SlotDestroyResolution HitTaken =>
        new(isDestroyed: true, stopPropagation: true, isNeigbourDestroySuspendedForThisChipOnly: true);

    /// <summary>The component lost a layer and lets the hit through to what lies below; the cells next to it are spared.</summary>
    public static SlotDestroyResolution HitTakenLetThrough =>
        new(isDestroyed: true, isNeigbourDestroySuspendedForThisChipOnly: true);

    /// <summary>The hit ends here and removes nothing.</summary>
    public static SlotDestroyResolution TapAbsorbed => new(isDestroyed: true, stopPropagation: true);

    /// <summary>Nothing was hit, and nothing below is reached either.</summary>
    public static SlotDestroyResolution Shielded => new(stopPropagation: true);
}
