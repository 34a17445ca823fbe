using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>The base class of components that draw a mesh of rectangles.</summary>
public abstract class QuadMeshRenderer : Component
{
    private MeshRenderer? foundRenderer;

    /// <summary>The renderer on the same object, with the mesh and its material.</summary>
    public MeshRenderer meshRenderer => foundRenderer ??= Object.Get<MeshRenderer>() ?? Object.Add<MeshRenderer>();

    protected Mesh mesh => meshRenderer.Mesh ??= new Mesh();

    public static bool IsEmptySlot(TilesSlotsProvider provider, IntVector2 position) =>
        provider.GetSlot(position).isEmpty;

    public static bool IsOccupiedSlot(TilesSlotsProvider provider, IntVector2 position) =>
        !IsEmptySlot(provider, position);

    /// <summary>Empties the mesh and reserves memory for this many rectangles.</summary>
    protected void InitBuffers(int rectangles)
    {
        mesh.Clear();
        mesh.Vertices.EnsureCapacity(4 * rectangles);
        mesh.Uv.EnsureCapacity(4 * rectangles);
        mesh.Triangles.EnsureCapacity(6 * rectangles);
    }

    /// <summary>Adds a rectangle that shows the part <paramref name="uv"/> of the material's picture.</summary>
    public void DrawRectangle(Rect position, Rect uv)
    {
        int first = mesh.Vertices.Count;
        mesh.Vertices.Add(new Vector3(position.Left, position.Bottom, 0));
        mesh.Vertices.Add(new Vector3(position.Right, position.Bottom, 0));
        mesh.Vertices.Add(new Vector3(position.Right, position.Top, 0));
        mesh.Vertices.Add(new Vector3(position.Left, position.Top, 0));
        mesh.Uv.Add(new Vector2(uv.Left, uv.Bottom));
        mesh.Uv.Add(new Vector2(uv.Right, uv.Bottom));
        mesh.Uv.Add(new Vector2(uv.Right, uv.Top));
        mesh.Uv.Add(new Vector2(uv.Left, uv.Top));
        mesh.Triangles.AddRange((ReadOnlySpan<int>)[first, first + 2, first + 1, first + 2, first, first + 3]);
    }
}
