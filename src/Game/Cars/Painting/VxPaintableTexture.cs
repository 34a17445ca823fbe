using System.Numerics;
using Corvella.Engine;
using VxMatch3;

namespace Corvella.Cars;

/// <summary>
/// The paint on some meshes while they are sprayed: black is primer, white is paint. The graphics card isn't needed to
/// compute it, so it also works without a window.
/// </summary>
public sealed class VxPaintableTexture : Component
{
    /// <summary>
    /// How far from its own point a texel can be visible, in metres: texels are blended and extended over seams.
    /// </summary>
    private static readonly Vector3 TexelReach = new(0.15f);

    private PixelTexture? renderTexture_;
    private VxFixIslandEdges? edges;

    public IntVector2 imageSize { get; init; } = new(128, 128);

    /// <summary>The grid of samples for the painted share.</summary>
    public IntVector2 countImageSize { get; init; } = new(64, 64);

    public List<VxPaintableMesh> meshes { get; init; } = [];

    public PixelTexture renderTexture => renderTexture_ ??= new PixelTexture(imageSize.x, imageSize.y);

    /// <summary>Null before <see cref="ClearToColor"/> and after <see cref="ReleaseRenderTexture"/>.</summary>
    public VxIslandMap? islandMapTexture { get; private set; }

    public void ClearToColor(Color color)
    {
        VxClearCommand.Render(renderTexture.Pixels, color);
        renderTexture.Apply();
        CreateIslandMap();
    }

    /// <summary>Finds the texels that the meshes cover, with their present points in the world.</summary>
    public void CreateIslandMap()
    {
        VxIslandMap map = new(imageSize);
        foreach (VxPaintableMesh mesh in meshes.Where(static mesh => !mesh.ignoreForRendering))
        {
            VxMarkIslands.Render(map, mesh);
        }

        islandMapTexture = map;
        edges = new VxFixIslandEdges(map);
    }

    public void RenderSphere(in VxPSphereCommand.Params parameters)
    {
        // A stroke over finished paint changes nothing, so the car needn't be drawn again.
        if (islandMapTexture is { } map && VxPSphereCommand.Render(renderTexture.Pixels, map, parameters) is { } wet)
        {
            edges!.Render(renderTexture.Pixels);
            renderTexture.Apply(new Bounds(wet.Min - TexelReach, wet.Max + TexelReach));
        }
    }

    /// <summary>The painted share, from 0 to 1.</summary>
    public float PaintInPercentage() =>
        islandMapTexture is { } map ? VxCountCommand.PaintedShare(renderTexture.Pixels, map, countImageSize) : 0;

    public void ApplyRenderTextureToMaterials() => meshes.ForEach(mesh => mesh.Show(renderTexture));

    public void RemoveRenderTextureFromMaterials() => meshes.ForEach(static mesh => mesh.Show(null));

    public void ReleaseRenderTexture()
    {
        renderTexture_?.Release();
        renderTexture_ = null;
        islandMapTexture = null;
        edges = null;
    }

    protected override void OnDestroy() => ReleaseRenderTexture();
}
