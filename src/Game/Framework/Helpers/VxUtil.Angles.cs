using System.Numerics;

namespace Corvella.Framework;

public static partial class VxUtil
{
    /// <summary>
    /// Returns the degrees between a direction and "up", with a minus sign if the direction points left or down.
    /// </summary>
    public static float VisualRotationAngleUpAxis(Vector3 vector)
    {
        float horizontalLength = new Vector2(vector.X, vector.Z).Length();
        float angle = float.RadiansToDegrees(MathF.Atan2(horizontalLength, vector.Y));
        bool pointsLeftOrDown = vector.X < 0 || vector.Y < 0;
        return pointsLeftOrDown ? -angle : angle;
    }

    /// <summary>
    /// Returns the degrees from one direction to another, counter-clockwise, from -180 to 180. Returns 0 if a direction
    /// is zero.
    /// </summary>
    public static float SignedAngle(Vector2 from, Vector2 to)
    {
        if (from == Vector2.Zero || to == Vector2.Zero)
        {
            return 0;
        }

        float crossProduct = (from.X * to.Y) - (from.Y * to.X);
        return float.RadiansToDegrees(MathF.Atan2(crossProduct, Vector2.Dot(from, to)));
    }
}
