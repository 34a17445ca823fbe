namespace Corvella.Engine;

/// <summary>
/// Shows a 3-D mesh at its object's position. The mesh is drawn by the camera whose <see cref="Camera.Models"/> is the
/// object or one of its parents.
/// </summary>
public sealed class ModelRenderer(ModelMesh mesh, params ModelMaterial[] materials) : Component
{
    /// <summary>The mesh. A replacement needs the same number of submeshes.</summary>
    public ModelMesh Mesh { get; set; } = mesh;

    /// <summary>One material for each submesh. Renderers that share a material change together.</summary>
    public ModelMaterial[] Materials => materials;

    /// <summary>The upright box around the mesh in the world.</summary>
    public Bounds Bounds => Mesh.Bounds.At(Object.WorldMatrix);
}
