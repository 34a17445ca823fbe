using System.Numerics;

namespace Corvella.Engine;

/// <summary>One draw call: a submesh at its position, with its material and the material's version.</summary>
internal readonly record struct ModelDraw(
    ModelMesh Mesh,
    Submesh Submesh,
    ModelMaterial Material,
    (int Values, int Textures) MaterialVersion,
    Matrix4x4 Transform
)
{
    public bool DiffersOnlyInTextures(in ModelDraw other)
    {
        (int, int) version = (MaterialVersion.Values, other.MaterialVersion.Textures);
        ModelDraw withSameTextures = this with { MaterialVersion = version };
        return withSameTextures == other;
    }
}
