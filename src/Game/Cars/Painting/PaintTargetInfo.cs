namespace Corvella.Cars;

/// <summary>What a car's file says of something to be sprayed.</summary>
public sealed class PaintTargetInfo
{
    public string name { get; init; } = "";

    /// <summary>The pieces of the part that stand there while it is sprayed.</summary>
    public List<string> subparts { get; init; } = [];

    /// <summary>What of them takes the paint. Its texture coordinates must not overlap.</summary>
    public string material { get; init; } = "";

    /// <summary>Which of the model's two sets of texture coordinates those are.</summary>
    public VxPaintableMesh.UVIndex uvIndex { get; init; }
}
