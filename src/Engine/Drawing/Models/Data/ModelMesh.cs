using System.Numerics;

namespace Corvella.Engine;

/// <summary>
/// The triangles of a 3-D mesh, counter-clockwise as seen from outside. They never change, so the graphics card gets
/// them once and keeps them.
/// </summary>
public sealed class ModelMesh
{
    /// <summary>A cube around the origin with edges of length 1.</summary>
    public static readonly ModelMesh Cube = OfFaces(
        0.5f,
        [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ]
    );

    /// <summary>A square around the origin with edges of length 1. It lies on the floor, face up.</summary>
    public static readonly ModelMesh Square = OfFaces(0, [Vector3.UnitY]);

    private readonly ModelVertex[] vertices;
    private readonly int[] indices;
    private readonly Submesh[] submeshes;
    private readonly Vector2[] secondUv;

    /// <summary>Creates a mesh. Without submeshes, one material covers all triangles.</summary>
    public ModelMesh(ModelVertex[] vertices, int[] indices, Submesh[]? submeshes = null, Vector2[]? secondUv = null)
    {
        this.vertices = vertices;
        this.indices = indices;
        this.submeshes = submeshes ?? [new Submesh(0, indices.Length)];
        this.secondUv = secondUv ?? [];
        foreach (ref readonly ModelVertex vertex in Vertices)
        {
            Bounds = Bounds.With(vertex.Position);
        }
    }

    public ReadOnlySpan<ModelVertex> Vertices => vertices;

    /// <summary>The numbers of the vertices, three for each triangle.</summary>
    public ReadOnlySpan<int> Indices => indices;

    public ReadOnlySpan<Submesh> Submeshes => submeshes;

    /// <summary>A second texture coordinate for each vertex; empty in most meshes.</summary>
    public ReadOnlySpan<Vector2> SecondUv => secondUv;

    public Bounds Bounds { get; } = Bounds.Empty;

    /// <summary>Returns the indices of the triangles in this slot of a renderer's materials.</summary>
    public ReadOnlySpan<int> TrianglesOf(int slot) =>
        indices.AsSpan(submeshes[slot].FirstIndex, submeshes[slot].IndexCount);

    /// <summary>Returns the same triangles with the second texture coordinates in place of the first.</summary>
    public ModelMesh WithSecondUv() =>
        secondUv is []
            ? this
            : new([.. vertices.Zip(secondUv, static (vertex, uv) => vertex with { Uv = uv })], indices, submeshes);

    private static ModelMesh OfFaces(float distance, Vector3[] normals)
    {
        List<ModelVertex> vertices = [];
        List<int> indices = [];
        foreach (Vector3 normal in normals)
        {
            Vector3 right = new(normal.Y, normal.Z, normal.X);
            Vector3 up = Vector3.Cross(normal, right);
            int first = vertices.Count;
            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
            foreach (Vector2 uv in (Vector2[])[Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY])
            {
                Vector3 position = (normal * distance) + (right * (uv.X - 0.5f)) + (up * (uv.Y - 0.5f));
                vertices.Add(new ModelVertex(position, normal, uv));
            }
        }

        return new ModelMesh([.. vertices], [.. indices]);
    }
}
