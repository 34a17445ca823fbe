namespace VxMatch3;

/// <summary>A component's answer to a hit: whether it was hit, and how far the destruction may go on.</summary>
public readonly record struct SlotDestroyResolution(
    bool isDestroyed = false,
    bool stopPropagation = false,
    bool isNeigbourDestroySuspended = false,
    bool isNeigbourDestroySuspendedForThisChipOnly = false
)
{
    /// <summary>The destruction goes on to the components below.</summary>
    public static SlotDestroyResolution Ignored => default;

    /// <summary>The component lost a layer. The components below it and the cells next to it are spared.</summary>
    public static SlotDestroyResolution HitTaken =>
        new(isDestroyed: true, stopPropagation: true, isNeigbourDestroySuspendedForThisChipOnly: true);

    /// <summary>
    /// The component lost a layer. The components below it are hit too; the cells next to it are spared.
    /// </summary>
    public static SlotDestroyResolution HitTakenLetThrough =>
        new(isDestroyed: true, isNeigbourDestroySuspendedForThisChipOnly: true);

    /// <summary>The component stops a tap without losing a layer.</summary>
    public static SlotDestroyResolution TapAbsorbed => new(isDestroyed: true, stopPropagation: true);

    /// <summary>The component stops the hit unharmed.</summary>
    public static SlotDestroyResolution Shielded => new(stopPropagation: true);
}
