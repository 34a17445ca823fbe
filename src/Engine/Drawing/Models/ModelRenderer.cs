namespace Corvella.Engine;

/// <summary>Shows a solid mesh at its object's place to the camera whose <see cref="Camera.Models"/> it stands under.</summary>
public sealed class ModelRenderer(ModelMesh mesh, params ModelMaterial[] materials) : Component
{
    public ModelMesh Mesh => mesh;

    /// <summary>One slot for each submesh. Renderers that hold the same material change together.</summary>
    public ModelMaterial[] Materials => materials;

    /// <summary>The upright box round it in the world.</summary>
    public Bounds Bounds => mesh.Bounds.At(Object.WorldMatrix);
}
