namespace Corvella.Cars;

/// <summary>The data of a thing to spray, from the car's file.</summary>
public sealed class PaintTargetInfo
{
    public string name { get; init; } = "";

    /// <summary>The names of the part's pieces that are visible during the spraying.</summary>
    public List<string> subparts { get; init; } = [];

    /// <summary>The material that is sprayed. The texture coordinates of its surfaces must not overlap.</summary>
    public string material { get; init; } = "";

    /// <summary>Which of the model's two sets of texture coordinates is used for the paint.</summary>
    public VxPaintableMesh.UVIndex uvIndex { get; init; }
}
