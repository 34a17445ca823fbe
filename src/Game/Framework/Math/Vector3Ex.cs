using System.Numerics;

namespace Corvella.Framework;

/// <summary>Calculates points in space.</summary>
public static class Vector3Ex
{
    /// <summary>Returns the point at the height <paramref name="y"/>.</summary>
    public static Vector3 OnGround(Vector3 vector, float y = 0) => vector with { Y = y };

    /// <summary>
    /// Returns a point between <paramref name="p2"/> and <paramref name="p3"/> on a smooth path through all four
    /// points.
    /// </summary>
    public static Vector3 CatmullRomLerp(Vector3 p1, Vector3 p2, Vector3 p3, Vector3 p4, float t)
    {
        t = System.Math.Clamp(t, 0, 1);
        float t2 = t * t;
        float t3 = t2 * t;
        return 0.5f
            * (
                ((-t3 + (2 * t2) - t) * p1)
                + (((3 * t3) - (5 * t2) + 2) * p2)
                + (((-3 * t3) + (4 * t2) + t) * p3)
                + ((t3 - t2) * p4)
            );
    }
}
