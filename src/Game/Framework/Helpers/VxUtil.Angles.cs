using System.Numerics;

namespace Corvella.Framework;

public static partial class VxUtil
{
    /// <summary>Degrees between a direction and "up"; below 0 when it points left or down.</summary>
    public static float VisualRotationAngleUpAxis(Vector3 vector)
    {
        float aside = new Vector2(vector.X, vector.Z).Length();
        float angle = float.RadiansToDegrees(MathF.Atan2(aside, vector.Y));
        return vector.X < 0 || vector.Y < 0 ? -angle : angle;
    }

    /// <summary>Degrees from one direction to another, from -180 to 180, counter-clockwise; 0 without a direction.</summary>
    public static float SignedAngle(Vector2 from, Vector2 to) =>
        from == Vector2.Zero || to == Vector2.Zero
            ? 0
            : float.RadiansToDegrees(MathF.Atan2((from.X * to.Y) - (from.Y * to.X), Vector2.Dot(from, to)));
}
