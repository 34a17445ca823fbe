using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>Gives a piece its materials for one variation while the car is built.</summary>
public sealed class MaterialChangeVariation : Component
{
    public required Config config { get; init; }

    public string groupName => VariantGroupSetup.NameFor(Object, config.groupName);

    /// <summary>Unused: replaces earlier swaps with the same index.</summary>
    public void Apply()
    {
        if (Object.Get<CarModelSubpart>() is not { } subpart)
        {
            Host.Current.Log.Info("NEED TO BE ON THE SAME OBJECT AS SUBPART");
            return;
        }

        subpart.RemoveAllModificationsOfVariant(config.variantIndex);
        AddSwapsTo(subpart);
    }

    public void AddSwapsTo(CarModelSubpart subpart)
    {
        foreach (ModelRenderer renderer in Object.GetAllInChildren<ModelRenderer>(includeInactive: true))
        {
            foreach ((int slot, ModelMaterial own) in renderer.Materials.Index())
            {
                bool isReplaced = config.onlyInPlaceOf is null || config.onlyInPlaceOf == own;
                if (isReplaced)
                {
                    ModelMaterial material = config.materialToApply ?? own;
                    subpart.variantModifications.Add(
                        new VariantModification(groupName, config.variantIndex, renderer, slot, material)
                    );
                }
            }
        }
    }

    /// <summary>The material of a variation.</summary>
    /// <param name="variantIndex">The variation's index in its group.</param>
    /// <param name="materialToApply">The variation's material; null for the original one.</param>
    /// <param name="onlyInPlaceOf">The only material to replace; null replaces all.</param>
    public sealed record Config(
        int variantIndex,
        ModelMaterial? materialToApply = null,
        string groupName = "",
        ModelMaterial? onlyInPlaceOf = null
    );
}
