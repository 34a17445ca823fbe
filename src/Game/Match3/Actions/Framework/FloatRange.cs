using Corvella.Framework;

namespace VxMatch3;

/// <summary>A range of values. <c>min</c> can be greater than <c>max</c>.</summary>
public record struct FloatRange(float min, float max)
{
    /// <summary>A random value for looks. The rules use the board's own random numbers.</summary>
    public readonly float Random => AnimRandom.Range(min, max);

    public readonly float Lerp(float t) => min + (Math.Clamp(t, 0, 1) * (max - min));

    public readonly float InverseLerp(float value) => min == max ? 0 : Math.Clamp((value - min) / (max - min), 0, 1);
}
