using System.Numerics;

namespace Corvella.Framework;

public static partial class VxUtil
{
    /// <summary>The angle from one direction to another in degrees, negative when it turns clockwise.</summary>
    public static float SignedAngle(Vector2 from, Vector2 to)
    {
        float lengths = MathF.Sqrt(from.LengthSquared() * to.LengthSquared());
        float angle =
            lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector2.Dot(from, to) / lengths, -1, 1)) * (180 / MathF.PI);
        return (from.X * to.Y) - (from.Y * to.X) < 0 ? -angle : angle;
    }

    /// <summary>The area of a polygon, positive when its corners run clockwise (y up).</summary>
    public static float SignedArea(IReadOnlyList<Vector2> vertices)
    {
        float doubled = 0;
        for (int i = 0; i < vertices.Count; i++)
        {
            Vector2 from = vertices[i];
            Vector2 to = vertices[(i + 1) % vertices.Count];
            doubled += (to.X - from.X) * (from.Y + to.Y);
        }

        return doubled / 2;
    }
}
