using System.Numerics;

namespace Corvella.Framework;

public static partial class VxMath
{
    /// <summary>A Bézier curve from (0, 0) to (1, 1) with two control points.</summary>
    public readonly record struct CssCubicBezier(Vector2 p1, Vector2 p2)
    {
        public CssCubicBezier(float x1, float y1, float x2, float y2)
            : this(new Vector2(x1, y1), new Vector2(x2, y2)) { }

        /// <summary>Returns y at the curve's parameter <paramref name="t"/>, not at x = t.</summary>
        public float Eval(float t) => CubicBezier(Vector2.Zero, p1, p2, Vector2.One, t).Y;
    }
}
