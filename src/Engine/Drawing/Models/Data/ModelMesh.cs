using System.Numerics;

namespace Corvella.Engine;

/// <summary>
/// The triangles of a solid thing, counter-clockwise seen from outside. They never change, so the graphics card gets
/// them once and keeps them.
/// </summary>
public sealed class ModelMesh
{
    /// <summary>Has edges of 1 round the origin.</summary>
    public static readonly ModelMesh Cube = OfFaces(
        0.5f,
        [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ]
    );

    /// <summary>Has edges of 1 round the origin and lies on the floor, face up.</summary>
    public static readonly ModelMesh Square = OfFaces(0, [Vector3.UnitY]);

    private readonly ModelVertex[] vertices;
    private readonly int[] indices;
    private readonly Submesh[] submeshes;
    private readonly Vector2[] secondUv;

    /// <summary>Without submeshes one material covers all.</summary>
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

    /// <summary>Three for each triangle.</summary>
    public ReadOnlySpan<int> Indices => indices;

    public ReadOnlySpan<Submesh> Submeshes => submeshes;

    /// <summary>Another place in a texture for each vertex; most meshes have none.</summary>
    public ReadOnlySpan<Vector2> SecondUv => secondUv;

    public Bounds Bounds { get; } = Bounds.Empty;

    /// <summary>The indices of the triangles that the material in a renderer's slot covers.</summary>
    public ReadOnlySpan<int> TrianglesOf(int slot) =>
        indices.AsSpan(submeshes[slot].FirstIndex, submeshes[slot].IndexCount);

    /// <summary>The same triangles, with the second set of texture coordinates where shaders read the first.</summary>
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
