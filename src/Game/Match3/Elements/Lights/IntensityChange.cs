using Corvella.Framework;

namespace VxMatch3;

/// <summary>A flare of a cell's light: how bright it starts and ends, and how long it takes.</summary>
public struct IntensityChange
{
    /// <summary>Seconds before the change starts.</summary>
    public float delay { get; set; }

    /// <summary>The intensity at the start (<c>min</c>) and at the end (<c>max</c>).</summary>
    public FloatRange intensityRange { get; set; }

    public VxMath.CssCubicBezier easeCurve { get; set; }

    public float duration { get; set; }

    // These methods return a changed copy.

    public readonly IntensityChange IntensityRange(float min, float max) =>
        this with
        {
            intensityRange = new FloatRange(min, max),
        };

    public readonly IntensityChange Delay(float seconds) => this with { delay = seconds };

    public readonly IntensityChange Duration(float seconds) => this with { duration = seconds };

    public readonly IntensityChange EaseCurve(VxMath.CssCubicBezier curve) => this with { easeCurve = curve };

    /// <summary>The intensity at a progress from 0 to 1.</summary>
    public readonly float Intensity(float t) => intensityRange.Lerp(easeCurve.Eval(t));
}
