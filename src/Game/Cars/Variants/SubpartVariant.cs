using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>One variant of a piece, such as a rim. Only the selected one is visible.</summary>
public sealed class SubpartVariant : Component
{
    private CarModelInfo.VariantGroup? variantGroup_;

    public CarSubPartVariantInfo info { get; } = new();

    public CarModelSubpart subpart { get; private set; } = null!;

    public CarModelInfo.VariantGroup? variantGroup =>
        variantGroup_ ??= subpart.part.model.modelInfo.GetVariantGroup(info.groupName);

    public void Init(CarModelSubpart subpart) => this.subpart = subpart;

    public void ShowIfInActiveVariant() => Object.SetActive((variantGroup?.shownVariationIndex ?? 0) == info.index);
}
