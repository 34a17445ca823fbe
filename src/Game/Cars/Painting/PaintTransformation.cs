using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>
/// A thing to spray: a copy of a part's pieces in primer, which replaces them until enough of it is painted.
/// </summary>
public sealed class PaintTransformation : Component
{
    public List<VxPaintableTexture> paintableTextures { get; init; } = [];

    /// <summary>The colour of the dry paint and of the can.</summary>
    public Color paintColor { get; init; } = Color.White;

    /// <summary>The colour of the spray.</summary>
    public Color mistColor { get; init; } = Color.White;

    /// <summary>Moves into place from an offset, like other pieces.</summary>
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

    /// <summary>The painted share, from 0 to 1; 1 if there is nothing to paint.</summary>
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
