using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>
/// Puts a material into one slot of a mesh when a variation is selected. Nothing undoes this: the next variation
/// replaces the material.
/// </summary>
public sealed record VariantModification(
    string groupName,
    int variantIndex,
    ModelRenderer? rendererToApplyTo,
    int materialIndex,
    ModelMaterial? materialToApply
)
{
    public bool IsApplicable(int index) => index == variantIndex;

    public void Apply()
    {
        int slot = Math.Max(materialIndex, 0);
        if (materialToApply is not null && slot < rendererToApplyTo?.Materials.Length)
        {
            rendererToApplyTo.Materials[slot] = materialToApply;
        }
    }
}
