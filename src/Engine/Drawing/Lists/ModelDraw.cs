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
        (int Values, int Textures) version = MaterialVersion;
        version.Textures = other.MaterialVersion.Textures;
        ModelDraw withOtherTextures = this with { MaterialVersion = version };
        return withOtherTextures == other;
    }
}
