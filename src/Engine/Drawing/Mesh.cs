using System.Numerics;

namespace Corvella.Engine;

/// <summary>Triangles that are rewritten at will, up to every frame; the lists keep their storage.</summary>
public sealed class Mesh
{
    public string Name { get; init; } = "";

    public List<Vector3> Vertices { get; } = [];

    /// <summary>For each vertex its place in the material's picture, 0..1 from the lower left.</summary>
    public List<Vector2> Uv { get; } = [];

    /// <summary>One for each vertex, or none at all for white.</summary>
    public List<Color> Colors { get; } = [];

    public List<int> Triangles { get; } = [];

    public void Clear()
    {
        Vertices.Clear();
        Uv.Clear();
        Colors.Clear();
        Triangles.Clear();
    }
}
