using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>
/// Says that a variation is a copy in which one material is replaced. The game doesn't use it: its cars have
/// <see cref="MaterialChangeVariation"/>.
/// </summary>
public sealed class CopyMaterialChangeVariation : Component
{
    public Config config { get; init; } = new();

    public string groupName => VariantGroupSetup.NameFor(Object, config.groupName);

    /// <summary>The variation, the name of the material to replace, and the name of the new one.</summary>
    public sealed record Config(
        int variantIndex = 0,
        string replace = "",
        string replaceWith = "",
        string groupName = ""
    );
}
