using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>Replaces a material of a mesh when a variation is selected. The next variation replaces it again.</summary>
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
        if (rendererToApplyTo is null || materialToApply is null)
        {
            return;
        }

        // A negative index stands for the first material.
        int slot = Math.Max(materialIndex, 0);
        if (slot < rendererToApplyTo.Materials.Length)
        {
            rendererToApplyTo.Materials[slot] = materialToApply;
        }
    }
}
