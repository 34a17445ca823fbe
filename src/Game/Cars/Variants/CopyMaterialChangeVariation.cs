using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>
/// A car maker's note that one variant is another's materials under other names, and of which group. The game doesn't
/// use it: its cars have <see cref="MaterialChangeVariation"/>.
/// </summary>
public sealed class CopyMaterialChangeVariation : Component
{
    public Config config { get; init; } = new();

    public string groupName => VariantGroupSetup.NameFor(Object, config.groupName);

    /// <summary>Which material gives way to which in a variation.</summary>
    public sealed record Config(
        int variantIndex = 0,
        string replace = "",
        string replaceWith = "",
        string groupName = ""
    );
}
