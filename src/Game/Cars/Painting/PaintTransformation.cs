using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>Something to be sprayed: it stands in for the pieces of a part, in primer, until enough of it is covered.</summary>
public sealed class PaintTransformation : Component
{
    public List<VxPaintableTexture> paintableTextures { get; init; } = [];

    /// <summary>Of the dry paint, which the can has too.</summary>
    public Color paintColor { get; init; } = Color.White;

    /// <summary>Of what comes out of the can.</summary>
    public Color mistColor { get; init; } = Color.White;

    /// <summary>Drops into its seat from that far away, as other pieces do.</summary>
    public IEnumerator ComeIn(Vector3 offset)
    {
        CarModelSubpart.Settings settings = CarsDB.instance.subpartInSettings;
        return Tween.Over(settings.moveDuration, t => Object.LocalPosition = offset * (1 - settings.moveCurve.At(t)));
    }

    public void ClearTexturesToColor(Color color)
    {
        foreach (VxPaintableTexture texture in paintableTextures)
        {
            texture.ClearToColor(color);
            texture.ApplyRenderTextureToMaterials();
        }
    }

    public void RenderSphere(in VxPSphereCommand.Params parameters)
    {
        foreach (VxPaintableTexture texture in paintableTextures)
        {
            texture.RenderSphere(parameters);
        }
    }

    /// <summary>How much is painted, from 0 to 1; where there is nothing to paint, all is.</summary>
    public float FillPercent()
    {
        float sum = 0;
        foreach (VxPaintableTexture texture in paintableTextures)
        {
            sum += texture.PaintInPercentage();
        }

        return paintableTextures.Count == 0 ? 1 : sum / paintableTextures.Count;
    }

    public void ReleaseAll()
    {
        foreach (VxPaintableTexture texture in paintableTextures)
        {
            texture.RemoveRenderTextureFromMaterials();
            texture.ReleaseRenderTexture();
        }
    }
}
