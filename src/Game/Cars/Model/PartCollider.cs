using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>Names the part and the piece to which a collider belongs.</summary>
public sealed class PartCollider : Component
{
    public required CarModelPart part { get; init; }

    public CarModelSubpart? subpart { get; init; }

    /// <summary>The group from which the player chooses after a tap, if there is one.</summary>
    public CarModelInfo.VariantGroup? variantGroup => subpart?.firstVariantGroup ?? part.firstVariantGroup;
}
