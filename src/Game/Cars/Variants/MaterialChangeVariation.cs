using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>Turns "this variation wears that material" into the swaps of its subpart, while the car is put together.</summary>
public sealed class MaterialChangeVariation : Component
{
    public required Config config { get; init; }

    /// <summary>Its own, or else that of the nearest group above it.</summary>
    public string groupName =>
        VxUtil.HasText(config.groupName)
            ? config.groupName
            : Object.GetInParents<VariantGroupSetup>()?.settings.name ?? config.groupName;

    /// <summary>Replaces the subpart's swaps for this variation, whichever group they were of.</summary>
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
        List<ModelRenderer> renderers = [];
        Object.GetAllInChildren(renderers, includeInactive: true);
        foreach (ModelRenderer renderer in renderers)
        {
            foreach ((int slot, ModelMaterial own) in renderer.Materials.Index())
            {
                if (config.onlyInPlaceOf is null || config.onlyInPlaceOf == own)
                {
                    subpart.variantModifications.Add(
                        new(groupName, config.variantIndex, renderer, slot, config.materialToApply ?? own)
                    );
                }
            }
        }
    }

    /// <param name="variantIndex">The variation that is meant.</param>
    /// <param name="materialToApply">None brings back what the piece was modelled with.</param>
    /// <param name="groupName">The variation's group.</param>
    /// <param name="onlyInPlaceOf">Leaves stripes and handles alone; none takes every slot.</param>
    public sealed record Config(
        int variantIndex,
        ModelMaterial? materialToApply = null,
        string groupName = "",
        ModelMaterial? onlyInPlaceOf = null
    );
}
