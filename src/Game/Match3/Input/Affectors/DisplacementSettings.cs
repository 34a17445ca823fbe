using Corvella.Engine;

namespace VxMatch3;

/// <summary>How the pieces make way for a powerup that the finger holds; distances are in cells.</summary>
public abstract class DisplacementSettings
{
    /// <summary>How far pieces are pushed: the point between these ends that the curve begins with.</summary>
    public FloatRange displaceRange { get; set; } = new(0, 1);
    public Curve? displaceCurve { get; set; }

    /// <summary>How fast a piece follows the push, in shares a second.</summary>
    public float displacePull { get; set; } = 10;
    public float angleSpeed { get; set; } = 100;

    /// <summary>How much later cells farther away swing.</summary>
    public float phaseOffsetMult { get; set; } = 1;
    public float amplitude { get; set; } = 0.05f;

    /// <summary>Size of the held powerup.</summary>
    public float originScale { get; set; } = 2;

    /// <summary>Light of a cell, from <see cref="maxLightDistance"/> to the powerup's own.</summary>
    public FloatRange lightIntensityRange { get; set; }
    public float maxLightDistance { get; set; } = 5;
    public float timeToFullIntensity { get; set; }
    public Curve? intensityCurve { get; set; }

    /// <summary>Nothing falls through the cells that will be hit.</summary>
    public bool lockLine { get; set; }

    /// <summary>Size of a piece beside a line, from one pushed half a cell to one at its place.</summary>
    public FloatRange scaleRange { get; set; } = new(1, 0.5f);

    /// <summary>How much a piece that is squeezed across a line grows along it.</summary>
    public float orthoScaleInfluence { get; set; }
}
