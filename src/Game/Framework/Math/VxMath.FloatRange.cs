namespace Corvella.Framework;

public static partial class VxMath
{
    /// <summary>A lower and an upper bound.</summary>
    public record struct FloatRange(float min, float max)
    {
        public readonly float Clamp(float value) => value < min ? min : Math.Min(value, max);
    }
}
