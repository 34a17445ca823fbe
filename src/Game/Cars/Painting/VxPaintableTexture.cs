using System.Numerics;
using Corvella.Engine;
using VxMatch3;

namespace Corvella.Cars;

/// <summary>
/// The paint on some meshes while they are sprayed: black is primer, white is paint. It is painted on the processor, so
/// it needs no window and nothing is read back from the card.
/// </summary>
public sealed class VxPaintableTexture : Component
{
    public const string MaskProperty = "_LayerLerp";

    private const string MaskWeightProperty = "_LayerLerpSlider";

    /// <summary>How far from its own place a texel shows, blended with its neighbours and run over a seam; in metres.</summary>
    private static readonly Vector3 TexelReach = new(0.15f);

    private PixelTexture? renderTexture_;
    private (VxIslandMap Map, VxFixIslandEdges Edges)? islands;

    public IntVector2 imageSize { get; init; } = new(128, 128);

    /// <summary>The grid on which the painted share is measured.</summary>
    public IntVector2 countImageSize { get; init; } = new(64, 64);

    public List<VxPaintableMesh> meshes { get; init; } = [];

    public PixelTexture renderTexture => renderTexture_ ??= new PixelTexture(imageSize.x, imageSize.y);

    public void ClearToColor(Color color)
    {
        byte[] paint = renderTexture.Pixels;
        for (int i = 0; i < paint.Length; i += 4)
        {
            VxPSphereCommand.Mix(paint.AsSpan(i, 4), color, 1);
        }

        renderTexture.Apply();
        CreateIslandMap();
    }

    /// <summary>Takes the meshes where they stand now.</summary>
    public void CreateIslandMap()
    {
        VxIslandMap map = new(imageSize);
        foreach (VxPaintableMesh mesh in meshes.Where(static mesh => !mesh.ignoreForRendering))
        {
            mesh.DrawInto(map);
        }

        islands = (map, new VxFixIslandEdges(map));
    }

    public void RenderSphere(in VxPSphereCommand.Params parameters)
    {
        // A stroke over what is painted already must not have the car drawn again.
        if (islands is var (map, edges) && VxPSphereCommand.Render(renderTexture.Pixels, map, parameters) is { } wet)
        {
            edges.Render(renderTexture.Pixels);
            renderTexture.Apply(new Bounds(wet.Min - TexelReach, wet.Max + TexelReach));
        }
    }

    /// <summary>From 0 to 1.</summary>
    public float PaintInPercentage() =>
        islands is var (map, _) ? VxCountCommand.PaintedShare(renderTexture.Pixels, map, countImageSize) : 0;

    public void ApplyRenderTextureToMaterials() => ShowOnMaterials(renderTexture);

    public void RemoveRenderTextureFromMaterials() => ShowOnMaterials(null);

    public void ReleaseRenderTexture()
    {
        renderTexture_?.Release();
        (renderTexture_, islands) = (null, null);
    }

    protected override void OnDestroy() => ReleaseRenderTexture();

    private void ShowOnMaterials(Texture? mask)
    {
        foreach (ModelMaterial material in meshes.SelectMany(static mesh => mesh.materials))
        {
            material.Set(MaskProperty, mask).Set(MaskWeightProperty, mask is null ? 0 : 1);
        }
    }
}
