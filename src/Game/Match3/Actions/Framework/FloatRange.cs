using Corvella.Framework;

namespace VxMatch3;

/// <summary>Two ends of a tunable value.</summary>
public record struct FloatRange(float min, float max)
{
    /// <summary>Any value between the ends, for looks only: rules draw from the board's own generator.</summary>
    public readonly float Random => AnimRandom.Range(min, max);

    public readonly float Lerp(float t) => min + (Math.Clamp(t, 0, 1) * (max - min));

    public readonly float InverseLerp(float value) => min == max ? 0 : Math.Clamp((value - min) / (max - min), 0, 1);
}
