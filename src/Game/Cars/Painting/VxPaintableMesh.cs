using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>The surface of a mesh that takes paint. Its texture coordinates say where in the paint texture it lies.</summary>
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

    /// <summary>The material slots that are painted: stripes and handles are others.</summary>
    public required int[] slots { get; init; }

    /// <summary>The second set serves a mesh whose first overlaps, as that of two mirrored halves does.</summary>
    public UVIndex uvIndex { get; init; }

    /// <summary>It shows the paint, but neither takes any nor counts.</summary>
    public bool ignoreForRendering { get; init; }

    /// <summary>With the coordinates that the paint goes by.</summary>
    public ModelMesh mesh => Meshes.Unwrapped;

    private ModelRenderer meshRenderer => Object.Get<ModelRenderer>()!;

    private (ModelMesh Own, ModelMesh Unwrapped) Meshes =>
        meshes ??= (meshRenderer.Mesh, uvIndex == UVIndex.UV1 ? meshRenderer.Mesh.WithSecondUv() : meshRenderer.Mesh);

    /// <summary>Puts the paint on its materials, which must be its own; none brings back their usual look.</summary>
    public void Show(Texture? paint)
    {
        meshRenderer.Mesh = paint is null ? Meshes.Own : Meshes.Unwrapped;
        foreach (int slot in slots)
        {
            meshRenderer.Materials[slot].Set(MaskProperty, paint).Set(MaskWeightProperty, paint is null ? 0 : 1);
        }
    }
}
