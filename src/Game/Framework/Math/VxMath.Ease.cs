namespace Corvella.Framework;

public static partial class VxMath
{
    /// <summary>The usual curves.</summary>
    public static class Ease
    {
        public static readonly CssCubicBezier Linear = new(0.5f, 0.5f, 0.5f, 0.5f);
        public static readonly CssCubicBezier EaseInSine = new(0.47f, 0, 0.745f, 0.715f);
        public static readonly CssCubicBezier EaseOutSine = new(0.39f, 0.575f, 0.565f, 1);
        public static readonly CssCubicBezier EaseInOutSine = new(0.445f, 0.05f, 0.55f, 0.95f);
        public static readonly CssCubicBezier EaseInCubic = new(0.55f, 0.055f, 0.675f, 0.19f);
        public static readonly CssCubicBezier EaseOutCubic = new(0.215f, 0.61f, 0.355f, 1);
        public static readonly CssCubicBezier EaseInOutCubic = new(0.645f, 0.045f, 0.355f, 1);
    }
}
