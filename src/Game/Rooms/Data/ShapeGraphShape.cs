using System.Numerics;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>
/// A closed polygon in a room's drawing: where an item can be tapped, or where its dashed outline runs.
/// </summary>
public sealed class ShapeGraphShape
{
    /// <summary>The direction in which a shape's points follow one another.</summary>
    public enum Orientation
    {
        CCW,
        CW,
    }

    public List<Vector2> points { get; init; } = [];

    /// <summary>With y up. <see cref="VxUtil.SignedArea"/> is positive for a clockwise shape.</summary>
    public Orientation GetOrientation() => VxUtil.SignedArea(points) >= 0 ? Orientation.CW : Orientation.CCW;

    /// <summary>Whether a point is inside a convex shape. A shape without corners contains every point.</summary>
    public bool IsInside(Vector2 position) => IsInside(position, [.. points]);

    /// <summary>Cuts the shape into triangles, because only convex shapes can be tested for taps.</summary>
    public List<ShapeGraphShape> CutIntoTriangles()
    {
        List<Vector2> left = [.. points];
        if (GetOrientation() == Orientation.CW)
        {
            left.Reverse();
        }

        List<ShapeGraphShape> triangles = [];
        for (int ear = FindEar(left); ear >= 0; ear = FindEar(left))
        {
            triangles.Add(new ShapeGraphShape { points = [.. CornerAt(left, ear)] });
            left.RemoveAt(ear);
        }

        return triangles;
    }

    /// <summary>Whether two edges of the polygon cross. Such a shape can't be cut into triangles.</summary>
    public static bool CrossesItself(List<Vector2> polygon)
    {
        for (int i = 0; i < polygon.Count; i++)
        {
            for (int j = 0; j < i; j++)
            {
                Vector2 a = polygon[i];
                Vector2 b = polygon[(i + 1) % polygon.Count];
                Vector2 c = polygon[j];
                Vector2 d = polygon[(j + 1) % polygon.Count];
                if (Turn(a, b, c) * Turn(a, b, d) < 0 && Turn(c, d, a) * Turn(c, d, b) < 0)
                {
                    return true;
                }
            }
        }

        return false;
    }

    /// <summary>Whether a point is on the same side of every edge. A point on an edge counts as left of it.</summary>
    internal static bool IsInside(Vector2 position, ReadOnlySpan<Vector2> corners)
    {
        int onTheLeft = 0;
        for (int i = 0; i < corners.Length; i++)
        {
            onTheLeft += Turn(corners[i], corners[(i + 1) % corners.Length], position) >= 0 ? 1 : 0;
        }

        return onTheLeft == 0 || onTheLeft == corners.Length;
    }

    private static float Turn(Vector2 from, Vector2 to, Vector2 point) => Vector2.Cross(to - from, point - from);

    /// <summary>Returns a corner that points outwards and contains no other corner, or -1.</summary>
    private static int FindEar(List<Vector2> polygon)
    {
        for (int i = 0; i < polygon.Count; i++)
        {
            Vector2[] corner = CornerAt(polygon, i);
            if (
                Turn(corner[0], corner[1], corner[2]) > 0
                && !polygon.Exists(other => !corner.Contains(other) && IsInside(other, corner))
            )
            {
                return i;
            }
        }

        return -1;
    }

    private static Vector2[] CornerAt(List<Vector2> polygon, int i) =>
        [polygon[(i + polygon.Count - 1) % polygon.Count], polygon[i], polygon[(i + 1) % polygon.Count]];
}
