using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>
/// Creates a variation by replacing one material. The game doesn't use it: its cars have
/// <see cref="MaterialChangeVariation"/>.
/// </summary>
public sealed class CopyMaterialChangeVariation : Component
{
    public Config config { get; init; } = new();

    public string groupName => VariantGroupSetup.NameFor(Object, config.groupName);

    /// <summary>The variation, and the names of the replaced and the new material.</summary>
    public sealed record Config(
        int variantIndex = 0,
        string replace = "",
        string replaceWith = "",
        string groupName = ""
    );
}
