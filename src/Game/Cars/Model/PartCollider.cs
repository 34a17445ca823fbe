using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>Tells what a tap on the collider beside it has hit.</summary>
public sealed class PartCollider : Component
{
    public required CarModelPart part { get; init; }

    public CarModelSubpart? subpart { get; init; }

    /// <summary>What there is to choose here; none for a part that has one look only.</summary>
    public CarModelInfo.VariantGroup? variantGroup => subpart?.firstVariantGroup ?? part.firstVariantGroup;
}
