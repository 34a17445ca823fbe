using System.Numerics;

namespace Corvella.Engine;

/// <summary>A ray through the world. The direction has length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + (Direction * distance);

    /// <summary>Returns the distance to a plane, or null if the ray runs along it or away from it.</summary>
    public float? HitPlane(Vector3 point, Vector3 normal)
    {
        float slope = Vector3.Dot(Direction, normal);
        bool runsAlongPlane = MathF.Abs(slope) <= 1e-8f;
        if (runsAlongPlane)
        {
            return null;
        }

        float distance = Vector3.Dot(point - Origin, normal) / slope;
        return distance >= 0 ? distance : null;
    }

    /// <summary>Returns the distance to a triangle, or null if the ray misses it (Möller–Trumbore algorithm).</summary>
    public float? HitTriangle(Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 ab = b - a;
        Vector3 ac = c - a;
        Vector3 p = Vector3.Cross(Direction, ac);
        float determinant = Vector3.Dot(ab, p);
        if (MathF.Abs(determinant) < 1e-12f)
        {
            return null;
        }

        Vector3 toOrigin = Origin - a;
        float u = Vector3.Dot(toOrigin, p) / determinant;
        Vector3 q = Vector3.Cross(toOrigin, ab);
        float v = Vector3.Dot(Direction, q) / determinant;
        float distance = Vector3.Dot(ac, q) / determinant;
        bool isInside = u >= 0 && v >= 0 && u + v <= 1;
        return isInside && distance >= 0 ? distance : null;
    }

    /// <summary>Returns the distance to an upright box, 0 from inside, or null if the ray misses it.</summary>
    public float? HitBox(Vector3 lowest, Vector3 highest)
    {
        // The ray is inside the box where it is between the two sides on every axis.
        float enter = 0;
        float leave = float.PositiveInfinity;
        for (int axis = 0; axis < 3; axis++)
        {
            if (Direction[axis] == 0)
            {
                if (Origin[axis] < lowest[axis] || Origin[axis] > highest[axis])
                {
                    return null;
                }

                continue;
            }

            float toLowSide = (lowest[axis] - Origin[axis]) / Direction[axis];
            float toHighSide = (highest[axis] - Origin[axis]) / Direction[axis];
            enter = Math.Max(enter, Math.Min(toLowSide, toHighSide));
            leave = Math.Min(leave, Math.Max(toLowSide, toHighSide));
        }

        return enter <= leave ? enter : null;
    }
}
