using System.Numerics;

namespace Corvella.Engine;

/// <summary>Triangles that may change in every frame. The lists keep their memory.</summary>
public sealed class Mesh
{
    public string Name { get; init; } = "";

    public List<Vector3> Vertices { get; } = [];

    /// <summary>The position of each vertex in the material's picture, 0..1 from the lower left.</summary>
    public List<Vector2> Uv { get; } = [];

    /// <summary>The colour of each vertex; empty if all are white.</summary>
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
