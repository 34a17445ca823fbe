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
    /// <summary>How far from its own place a texel shows, blended with its neighbours and run over a seam; in metres.</summary>
    private static readonly Vector3 TexelReach = new(0.15f);

    private PixelTexture? renderTexture_;
    private VxFixIslandEdges? edges;

    public IntVector2 imageSize { get; init; } = new(128, 128);

    /// <summary>The grid on which the painted share is measured.</summary>
    public IntVector2 countImageSize { get; init; } = new(64, 64);

    public List<VxPaintableMesh> meshes { get; init; } = [];

    public PixelTexture renderTexture => renderTexture_ ??= new PixelTexture(imageSize.x, imageSize.y);

    /// <summary>None before the first clearing, and after the release.</summary>
    public VxIslandMap? islandMapTexture { get; private set; }

    public void ClearToColor(Color color)
    {
        VxClearCommand.Render(renderTexture.Pixels, color);
        renderTexture.Apply();
        CreateIslandMap();
    }

    /// <summary>Takes the meshes where they stand now.</summary>
    public void CreateIslandMap()
    {
        VxIslandMap map = new(imageSize);
        foreach (VxPaintableMesh mesh in meshes.Where(static mesh => !mesh.ignoreForRendering))
        {
            VxMarkIslands.Render(map, mesh);
        }

        (islandMapTexture, edges) = (map, new VxFixIslandEdges(map));
    }

    public void RenderSphere(in VxPSphereCommand.Params parameters)
    {
        // A stroke over what is painted already must not have the car drawn again.
        if (islandMapTexture is { } map && VxPSphereCommand.Render(renderTexture.Pixels, map, parameters) is { } wet)
        {
            edges!.Render(renderTexture.Pixels);
            renderTexture.Apply(new Bounds(wet.Min - TexelReach, wet.Max + TexelReach));
        }
    }

    /// <summary>From 0 to 1.</summary>
    public float PaintInPercentage() =>
        islandMapTexture is { } map ? VxCountCommand.PaintedShare(renderTexture.Pixels, map, countImageSize) : 0;

    public void ApplyRenderTextureToMaterials() => meshes.ForEach(mesh => mesh.Show(renderTexture));

    public void RemoveRenderTextureFromMaterials() => meshes.ForEach(static mesh => mesh.Show(null));

    public void ReleaseRenderTexture()
    {
        renderTexture_?.Release();
        (renderTexture_, islandMapTexture, edges) = (null, null, null);
    }

    protected override void OnDestroy() => ReleaseRenderTexture();
}
