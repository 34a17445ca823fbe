using System.Numerics;

namespace Corvella.Engine;

/// <summary>
/// The triangles of a 3-D mesh. As seen from outside, their corners are in counter-clockwise order. A mesh never
/// changes, so it is sent to the graphics card only once.
/// </summary>
public sealed class ModelMesh
{
    /// <summary>A cube around the origin with edges of length 1.</summary>
    public static readonly ModelMesh Cube = CreateFaces(
        distance: 0.5f,
        [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ]
    );

    /// <summary>A horizontal square around the origin with edges of length 1. It can be seen from above.</summary>
    public static readonly ModelMesh Square = CreateFaces(distance: 0, [Vector3.UnitY]);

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

    /// <summary>The indices of the vertices, three for each triangle.</summary>
    public ReadOnlySpan<int> Indices => indices;

    public ReadOnlySpan<Submesh> Submeshes => submeshes;

    /// <summary>A second texture coordinate for each vertex; empty in most meshes.</summary>
    public ReadOnlySpan<Vector2> SecondUv => secondUv;

    public Bounds Bounds { get; } = Bounds.Empty;

    /// <summary>Returns the vertex indices of the triangles that the renderer's material in this slot covers.</summary>
    public ReadOnlySpan<int> TrianglesOf(int slot) =>
        indices.AsSpan(submeshes[slot].FirstIndex, submeshes[slot].IndexCount);

    /// <summary>Returns the same triangles with the second texture coordinates in place of the first.</summary>
    public ModelMesh WithSecondUv() =>
        secondUv is []
            ? this
            : new([.. vertices.Zip(secondUv, static (vertex, uv) => vertex with { Uv = uv })], indices, submeshes);

    /// <summary>Creates squares that face away from the origin, at a distance from it.</summary>
    private static ModelMesh CreateFaces(float distance, Vector3[] normals)
    {
        Vector2[] corners = [Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY];
        List<ModelVertex> vertices = [];
        List<int> indices = [];
        foreach (Vector3 normal in normals)
        {
            // The normal is an axis, so this is another axis: z for x.
            Vector3 right = new(normal.Y, normal.Z, normal.X);

            // Counter-clockwise from right, as seen from outside.
            Vector3 up = Vector3.Cross(normal, right);
            int first = vertices.Count;
            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
            foreach (Vector2 uv in corners)
            {
                Vector3 position = (normal * distance) + (right * (uv.X - 0.5f)) + (up * (uv.Y - 0.5f));
                vertices.Add(new ModelVertex(position, normal, uv));
            }
        }

        return new ModelMesh([.. vertices], [.. indices]);
    }
}
