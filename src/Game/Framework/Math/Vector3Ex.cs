using System.Numerics;

namespace Corvella.Framework;

/// <summary>Paths through space.</summary>
public static class Vector3Ex
{
    /// <summary>The same place at another height.</summary>
    public static Vector3 OnGround(Vector3 vector, float y = 0) => vector with { Y = y };

    /// <summary>A point on the smooth path through four points, between the second and the third.</summary>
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
