using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Base of what draws itself as a mesh of upright rectangles.</summary>
public abstract class QuadMeshRenderer : Component
{
    private MeshRenderer? foundRenderer;

    /// <summary>Stands beside this component; it holds the material.</summary>
    public MeshRenderer meshRenderer => foundRenderer ??= Object.Get<MeshRenderer>() ?? Object.Add<MeshRenderer>();

    protected Mesh mesh => meshRenderer.Mesh ??= new Mesh();

    public static bool IsEmptySlot(TilesSlotsProvider provider, IntVector2 position) =>
        provider.GetSlot(position).isEmpty;

    public static bool IsOccupiedSlot(TilesSlotsProvider provider, IntVector2 position) =>
        !IsEmptySlot(provider, position);

    /// <summary>Empties the mesh and makes room, so that an outline which grows in play needs no more.</summary>
    protected void InitBuffers(int rectangles)
    {
        mesh.Clear();
        mesh.Vertices.EnsureCapacity(4 * rectangles);
        mesh.Uv.EnsureCapacity(4 * rectangles);
        mesh.Triangles.EnsureCapacity(6 * rectangles);
    }

    /// <summary>Adds a rectangle that shows a part of the material's picture, both given from the lower left.</summary>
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
