using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>
/// A paint target: a copy of a part's pieces in primer. It replaces the pieces until the player has sprayed it.
/// </summary>
public sealed class PaintTransformation : Component
{
    public List<VxPaintableTexture> paintableTextures { get; init; } = [];

    /// <summary>The colour of the dry paint and of the can.</summary>
    public Color paintColor { get; init; } = Color.White;

    /// <summary>The colour of the spray.</summary>
    public Color mistColor { get; init; } = Color.White;

    /// <summary>Moves onto the car from an offset, like a piece.</summary>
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

    /// <summary>Returns the painted fraction, from 0 to 1; 1 if there is nothing to paint.</summary>
    public float FillPercent()
    {
        if (paintableTextures.Count == 0)
        {
            return 1;
        }

        float sum = 0;
        foreach (VxPaintableTexture texture in paintableTextures)
        {
            sum += texture.PaintInPercentage();
        }

        return sum / paintableTextures.Count;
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
