using Corvella.Engine;

namespace VxMatch3;

/// <summary>How pieces make way for the powerup under the finger. Only unused previews read these settings.</summary>
public abstract class DisplacementSettings
{
    /// <summary>The push in cells: <c>min</c> if <see cref="displaceCurve"/> starts at 0, <c>max</c> if at 1.</summary>
    public FloatRange displaceRange { get; set; } = new(0, 1);
    public Curve? displaceCurve { get; set; }

    /// <summary>How fast a piece follows the push.</summary>
    public float displacePull { get; set; } = 10;
    public float angleSpeed { get; set; } = 100;

    /// <summary>How much the phase of the trembling changes with the distance from the powerup.</summary>
    public float phaseOffsetMult { get; set; } = 1;
    public float amplitude { get; set; } = 0.05f;

    /// <summary>The scale of the powerup under the finger.</summary>
    public float originScale { get; set; } = 2;

    /// <summary>The light of a cell: <c>min</c> at <see cref="maxLightDistance"/>, <c>max</c> at the powerup.</summary>
    public FloatRange lightIntensityRange { get; set; }
    public float maxLightDistance { get; set; } = 5;
    public float timeToFullIntensity { get; set; }
    public Curve? intensityCurve { get; set; }

    /// <summary>Whether the cells that will be hit are locked.</summary>
    public bool lockLine { get; set; }

    /// <summary>A piece's scale beside a line: from <c>max</c> to <c>min</c> during a push by half a cell.</summary>
    public FloatRange scaleRange { get; set; } = new(1, 0.5f);

    /// <summary>How much a piece grows along a line while it is squeezed across the line.</summary>
    public float orthoScaleInfluence { get; set; }
}
