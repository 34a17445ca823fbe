namespace Corvella.Cars;

/// <summary>A paint target's data from the car's file.</summary>
public sealed class PaintTargetInfo
{
    public string name { get; init; } = "";

    /// <summary>The names of the part's pieces that are visible during the spraying.</summary>
    public List<string> subparts { get; init; } = [];

    /// <summary>The material that the player sprays. Its texture coordinates must not overlap.</summary>
    public string material { get; init; } = "";

    /// <summary>The set of texture coordinates for the paint.</summary>
    public VxPaintableMesh.UVIndex uvIndex { get; init; }
}
