using System.Numerics;

namespace Corvella.Framework;

public static partial class VxUtil
{
    /// <summary>The angle from one direction to another in degrees, negative when it turns clockwise.</summary>
    public static float SignedAngle(Vector2 from, Vector2 to)
    {
        float angle = Angle(new Vector3(from, 0), new Vector3(to, 0));
        return (from.X * to.Y) - (from.Y * to.X) < 0 ? -angle : angle;
    }

    /// <summary>How far a direction leans from upright in degrees, negative to the left and below.</summary>
    public static float VisualRotationAngleUpAxis(Vector3 vector)
    {
        float angle = Angle(vector, Vector3.UnitY);
        return vector.X < 0 || vector.Y < 0 ? -angle : angle;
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

    private static float Angle(Vector3 from, Vector3 to)
    {
        float lengths = MathF.Sqrt(from.LengthSquared() * to.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(from, to) / lengths, -1, 1)) * (180 / MathF.PI);
    }
}
