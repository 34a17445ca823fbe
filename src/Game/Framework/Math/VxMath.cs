using System.Numerics;

namespace Corvella.Framework;

/// <summary>Curves for animations.</summary>
public static partial class VxMath
{
    public static Vector2 CubicBezier(Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3, float t)
    {
        t = Math.Clamp(t, 0, 1);
        float rest = 1 - t;
        return (rest * rest * rest * p0) + (3 * rest * rest * t * p1) + (3 * rest * t * t * p2) + (t * t * t * p3);
    }
}
