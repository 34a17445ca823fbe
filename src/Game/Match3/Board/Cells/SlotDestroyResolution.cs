namespace VxMatch3;

/// <summary>A component's answer to a hit: whether the component was damaged, and what the hit spares.</summary>
/// <param name="isNeigbourDestroySuspended">Whether the neighbours of all hit cells are spared.</param>
/// <param name="isNeigbourDestroySuspendedForThisChipOnly">Whether the neighbours of this cell are spared.</param>
public readonly record struct SlotDestroyResolution(
    bool isDestroyed = false,
    bool stopPropagation = false,
    bool isNeigbourDestroySuspended = false,
    bool isNeigbourDestroySuspendedForThisChipOnly = false
)
{
    /// <summary>The hit goes on to the components below.</summary>
    public static SlotDestroyResolution Ignored => default;

    /// <summary>The component lost a layer and stopped the hit.</summary>
    public static SlotDestroyResolution HitTaken =>
        new(isDestroyed: true, stopPropagation: true, isNeigbourDestroySuspendedForThisChipOnly: true);

    /// <summary>The component lost a layer. The hit goes on to the components below.</summary>
    public static SlotDestroyResolution HitTakenLetThrough =>
        new(isDestroyed: true, isNeigbourDestroySuspendedForThisChipOnly: true);

    /// <summary>The component stops a tap. It loses no layer, although <see cref="isDestroyed"/> is set.</summary>
    public static SlotDestroyResolution TapAbsorbed => new(isDestroyed: true, stopPropagation: true);

    /// <summary>The component stops the hit without losing a layer.</summary>
    public static SlotDestroyResolution Shielded => new(stopPropagation: true);
}
