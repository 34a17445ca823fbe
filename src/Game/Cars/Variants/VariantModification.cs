using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>Puts a material into one slot of a mesh while one variation is chosen. It is never undone, only covered.</summary>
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
