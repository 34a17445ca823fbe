using System.Numerics;

namespace Corvella.Engine;

/// <summary>
/// One draw call of a model: a submesh at its place, with its material and the material's present version.
/// </summary>
internal readonly record struct ModelDraw(
    ModelMesh Mesh,
    Submesh Submesh,
    ModelMaterial Material,
    (int Values, int Textures) MaterialVersion,
    Matrix4x4 Transform
)
{
    public bool DiffersOnlyInTextures(in ModelDraw other) =>
        this with { MaterialVersion = (MaterialVersion.Values, other.MaterialVersion.Textures) } == other;
}
