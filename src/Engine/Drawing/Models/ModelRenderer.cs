namespace Corvella.Engine;

/// <summary>Shows a solid mesh at its object's place to the camera whose <see cref="Camera.Models"/> it stands under.</summary>
public sealed class ModelRenderer(ModelMesh mesh, params ModelMaterial[] materials) : Component
{
    /// <summary>Another that takes its place needs as many submeshes.</summary>
    public ModelMesh Mesh { get; set; } = mesh;

    /// <summary>One slot for each submesh. Renderers that hold the same material change together.</summary>
    public ModelMaterial[] Materials => materials;

    /// <summary>The upright box round it in the world.</summary>
    public Bounds Bounds => Mesh.Bounds.At(Object.WorldMatrix);
}
