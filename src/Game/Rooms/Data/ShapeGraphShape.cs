using System.Numerics;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>A polygon in a room's drawing: an area that takes taps, or a dashed outline.</summary>
public sealed class ShapeGraphShape
{
    /// <summary>The order of the points: counter-clockwise or clockwise.</summary>
    public enum Orientation
    {
        CCW,
        CW,
    }

    public List<Vector2> points { get; init; } = [];

    /// <summary>Returns the order of the points, with y up.</summary>
    public Orientation GetOrientation()
    {
        // SignedArea is negative for counter-clockwise points.
        bool isClockwise = VxUtil.SignedArea(points) >= 0;
        return isClockwise ? Orientation.CW : Orientation.CCW;
    }

    /// <summary>Whether a point is inside a convex shape. A shape without corners contains every point.</summary>
    public bool IsInside(Vector2 position) => IsInside(position, [.. points]);

    /// <summary>Cuts the shape into triangles, because only convex shapes can be tested for taps.</summary>
    public List<ShapeGraphShape> CutIntoTriangles()
    {
        // FindEar needs counter-clockwise points.
        List<Vector2> polygon = [.. points];
        if (GetOrientation() == Orientation.CW)
        {
            polygon.Reverse();
        }

        List<ShapeGraphShape> triangles = [];
        int ear = FindEar(polygon);

        // Two points have no ear.
        while (ear >= 0)
        {
            triangles.Add(new ShapeGraphShape { points = [.. TriangleAt(polygon, ear)] });
            polygon.RemoveAt(ear);
            ear = FindEar(polygon);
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

                // Two edges cross if each one has its ends on both sides of the other.
                bool isCdDivided = Turn(a, b, c) * Turn(a, b, d) < 0;
                bool isAbDivided = Turn(c, d, a) * Turn(c, d, b) < 0;
                if (isCdDivided && isAbDivided)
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
        int edgesWithPointOnLeft = 0;
        for (int i = 0; i < corners.Length; i++)
        {
            Vector2 next = corners[(i + 1) % corners.Length];
            if (Turn(corners[i], next, position) >= 0)
            {
                edgesWithPointOnLeft++;
            }
        }

        return edgesWithPointOnLeft == 0 || edgesWithPointOnLeft == corners.Length;
    }

    /// <summary>Positive if the point is to the left of the line.</summary>
    private static float Turn(Vector2 from, Vector2 to, Vector2 point) => Vector2.Cross(to - from, point - from);

    /// <summary>
    /// Returns the index of an "ear", or -1. An ear is a corner that points outwards, and whose triangle contains no
    /// other corner.
    /// </summary>
    private static int FindEar(List<Vector2> polygon)
    {
        for (int i = 0; i < polygon.Count; i++)
        {
            Vector2[] triangle = TriangleAt(polygon, i);
            bool pointsOutwards = Turn(triangle[0], triangle[1], triangle[2]) > 0;
            if (pointsOutwards && !polygon.Exists(IsOtherCornerInside))
            {
                return i;
            }

            bool IsOtherCornerInside(Vector2 corner) => !triangle.Contains(corner) && IsInside(corner, triangle);
        }

        return -1;
    }

    private static Vector2[] TriangleAt(List<Vector2> polygon, int i) =>
        [polygon[(i + polygon.Count - 1) % polygon.Count], polygon[i], polygon[(i + 1) % polygon.Count]];
}
