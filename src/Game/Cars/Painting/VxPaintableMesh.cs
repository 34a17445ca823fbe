using System.Numerics;
using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>The surface of a mesh that takes paint. Its texture coordinates say where in the paint texture it lies.</summary>
public sealed class VxPaintableMesh : Component
{
    /// <summary>The material slots that are painted: stripes and handles are others.</summary>
    public required int[] slots { get; init; }

    /// <summary>It shows the paint, but neither takes any nor counts.</summary>
    public bool ignoreForRendering { get; init; }

    /// <summary>Their materials must be its own, since the paint is put on them.</summary>
    public IEnumerable<ModelMaterial> materials => slots.Select(slot => meshRenderer.Materials[slot]);

    private ModelRenderer meshRenderer => Object.Get<ModelRenderer>()!;

    /// <summary>Marks where its triangles lie in the texture, and where each of those texels is in the world.</summary>
    public void DrawInto(VxIslandMap islands)
    {
        ModelMesh mesh = meshRenderer.Mesh;
        Matrix4x4 place = Object.WorldMatrix;
        foreach (int slot in slots)
        {
            ReadOnlySpan<int> corners = mesh.TrianglesOf(slot);
            for (int i = 0; i < corners.Length; i += 3)
            {
                islands.MarkTriangle(InWorld(corners[i]), InWorld(corners[i + 1]), InWorld(corners[i + 2]));
            }
        }

        ModelVertex InWorld(int index) =>
            mesh.Vertices[index] with
            {
                Position = Vector3.Transform(mesh.Vertices[index].Position, place),
            };
    }
}
