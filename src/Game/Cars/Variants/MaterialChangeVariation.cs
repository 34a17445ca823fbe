using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>Turns "this variation wears that material" into the swaps of its subpart, while the car is put together.</summary>
public sealed class MaterialChangeVariation : Component
{
    public required Config config { get; init; }

    public string groupName => VariantGroupSetup.NameFor(Object, config.groupName);

    /// <summary>
    /// Replaces the subpart's swaps for this variation, whichever group they were of. The game doesn't use it: a car is
    /// put together once (<see cref="AddSwapsTo"/>).
    /// </summary>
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
                if (config.onlyInPlaceOf is null || config.onlyInPlaceOf == own)
                {
                    subpart.variantModifications.Add(
                        new(groupName, config.variantIndex, renderer, slot, config.materialToApply ?? own)
                    );
                }
            }
        }
    }

    /// <summary>The material that a variation wears.</summary>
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
