using System.Numerics;

namespace Corvella.Engine;

/// <summary>
/// Helps rules that calculate in a left-handed space, with y up and z ahead. Their positions, angles and rotations keep
/// their numbers in our right-handed space. Only the picture is mirrored, so sideways movements on the screen change
/// their sign. Cameras look along -z here, so turn them with <see cref="Camera.LookAt"/>. Angles are in degrees: a
/// positive one about y turns +z towards +x, one about x turns +z towards -y.
/// </summary>
public static class LeftHanded
{
    /// <summary>Converts a movement on the screen to the same movement in the left-handed picture.</summary>
    public static Vector2 Sideways(Vector2 onScreen) => onScreen with { X = -onScreen.X };

    public static Quaternion AngleAxis(float angle, Vector3 axis) =>
        axis == Vector3.Zero
            ? Quaternion.Identity
            : Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), float.DegreesToRadians(angle));

    /// <summary>Returns a rotation about z, then about x, then about y.</summary>
    public static Quaternion Euler(Vector3 angles)
    {
        Vector3 radians = Vector3.DegreesToRadians(angles);
        return Quaternion.CreateFromYawPitchRoll(radians.Y, radians.X, radians.Z);
    }

    /// <summary>
    /// Returns the rotation that turns +z to a direction, and +y as near to up as possible. If the direction is 0,
    /// there is no rotation.
    /// </summary>
    public static Quaternion LookRotation(Vector3 forward, Vector3 up)
    {
        if (forward.LengthSquared() < 1e-12f)
        {
            return Quaternion.Identity;
        }

        forward = Vector3.Normalize(forward);
        if (Vector3.Cross(up, forward).LengthSquared() < 1e-10f)
        {
            // Parallel to up. A direction straight up or down is reached by a tilt from looking along z.
            up = MathF.Abs(forward.Z) < 0.9f ? new Vector3(0, 0, forward.Y > 0 ? -1 : 1) : Vector3.UnitY;
        }

        return Quaternion.CreateFromRotationMatrix(Matrix4x4.CreateWorld(Vector3.Zero, -forward, up));
    }
}
