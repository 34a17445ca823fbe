using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>Says which part and piece the collider on the same object belongs to.</summary>
public sealed class PartCollider : Component
{
    public required CarModelPart part { get; init; }

    public CarModelSubpart? subpart { get; init; }

    /// <summary>The choice that a tap opens; null for a part with only one look.</summary>
    public CarModelInfo.VariantGroup? variantGroup => subpart?.firstVariantGroup ?? part.firstVariantGroup;
}
