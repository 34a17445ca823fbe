using System.Numerics;

namespace Corvella.Engine;

/// <summary>
/// For rules that count left-handed, with y up and z ahead. Their positions, angles and rotations hold in our
/// right-handed space number for number: a positive angle about y takes +z towards +x, about x it takes +z towards -y.
/// Only the picture is the mirror image of theirs, so what moves sideways on the screen changes its sign, and a camera
/// is aimed by <see cref="Camera.LookAt"/>, since ours look along -z. Angles are in degrees.
/// </summary>
public static class LeftHanded
{
    /// <summary>A movement on the screen, as it would be in the left-handed picture.</summary>
    public static Vector2 Sideways(Vector2 onScreen) => onScreen with { X = -onScreen.X };

    public static Quaternion AngleAxis(float angle, Vector3 axis) =>
        axis == Vector3.Zero
            ? Quaternion.Identity
            : Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), float.DegreesToRadians(angle));

    /// <summary>Turns about z, then about x, then about y.</summary>
    public static Quaternion Euler(Vector3 angles)
    {
        Vector3 radians = Vector3.DegreesToRadians(angles);
        return Quaternion.CreateFromYawPitchRoll(radians.Y, radians.X, radians.Z);
    }

    /// <summary>Takes +z to a direction and +y as near to up as it can; no direction gives no turn.</summary>
    public static Quaternion LookRotation(Vector3 forward, Vector3 up)
    {
        if (forward.LengthSquared() < 1e-12f)
        {
            return Quaternion.Identity;
        }

        forward = Vector3.Normalize(forward);
        if (Vector3.Cross(up, forward).LengthSquared() < 1e-10f)
        {
            // Straight up or down, as if tipped there from looking along z.
            up = MathF.Abs(forward.Z) < 0.9f ? new Vector3(0, 0, forward.Y > 0 ? -1 : 1) : Vector3.UnitY;
        }

        return Quaternion.CreateFromRotationMatrix(Matrix4x4.CreateWorld(Vector3.Zero, -forward, up));
    }
}
