using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>
/// The surface of a mesh that takes paint. The mesh's texture coordinates lead to the texels of the paint texture.
/// </summary>
public sealed class VxPaintableMesh : Component
{
    private const string MaskProperty = "_LayerLerp";
    private const string MaskWeightProperty = "_LayerLerpSlider";

    private (ModelMesh Own, ModelMesh Unwrapped)? meshes;

    /// <summary>A set of texture coordinates.</summary>
    public enum UVIndex
    {
        UV0 = 0,
        UV1 = 1,
    }

    /// <summary>The material slots that are painted. Stripes and handles have other slots.</summary>
    public required int[] slots { get; init; }

    /// <summary>
    /// The texture coordinates for the paint: the second set if the first one overlaps, such as on two mirrored halves.
    /// </summary>
    public UVIndex uvIndex { get; init; }

    /// <summary>
    /// Whether the mesh only shows the paint: it takes none, and doesn't count for the painted share.
    /// </summary>
    public bool ignoreForRendering { get; init; }

    /// <summary>The mesh with the texture coordinates for the paint.</summary>
    public ModelMesh mesh => Meshes.Unwrapped;

    private ModelRenderer meshRenderer => Object.Get<ModelRenderer>()!;

    private (ModelMesh Own, ModelMesh Unwrapped) Meshes =>
        meshes ??= (meshRenderer.Mesh, uvIndex == UVIndex.UV1 ? meshRenderer.Mesh.WithSecondUv() : meshRenderer.Mesh);

    /// <summary>
    /// Shows the paint on the mesh's materials, which the rest of the car must not use. Null brings back the usual
    /// look.
    /// </summary>
    public void Show(Texture? paint)
    {
        meshRenderer.Mesh = paint is null ? Meshes.Own : Meshes.Unwrapped;
        foreach (int slot in slots)
        {
            meshRenderer.Materials[slot].Set(MaskProperty, paint).Set(MaskWeightProperty, paint is null ? 0 : 1);
        }
    }
}
