using System.Numerics;

namespace Corvella.Framework;

public static partial class VxMath
{
    /// <summary>A curve from (0, 0) to (1, 1) by two control points.</summary>
    public readonly record struct CssCubicBezier(Vector2 p1, Vector2 p2)
    {
        public CssCubicBezier(float x1, float y1, float x2, float y2)
            : this(new Vector2(x1, y1), new Vector2(x2, y2)) { }

        /// <summary>The height at curve parameter <paramref name="t"/>, which is not the height above x = t.</summary>
        public float Eval(float t) => CubicBezier(Vector2.Zero, p1, p2, Vector2.One, t).Y;
    }
}
