using System.Numerics;

namespace Corvella.Framework;

public static partial class VxUtil
{
    /// <summary>
    /// Returns the degrees between a direction and "up"; negative if the direction points left or down.
    /// </summary>
    public static float VisualRotationAngleUpAxis(Vector3 vector)
    {
        float aside = new Vector2(vector.X, vector.Z).Length();
        float angle = float.RadiansToDegrees(MathF.Atan2(aside, vector.Y));
        return vector.X < 0 || vector.Y < 0 ? -angle : angle;
    }

    /// <summary>
    /// Returns the degrees from one direction to another, counter-clockwise, from -180 to 180; 0 if one of them is
    /// zero.
    /// </summary>
    public static float SignedAngle(Vector2 from, Vector2 to) =>
        from == Vector2.Zero || to == Vector2.Zero
            ? 0
            : float.RadiansToDegrees(MathF.Atan2((from.X * to.Y) - (from.Y * to.X), Vector2.Dot(from, to)));
}
