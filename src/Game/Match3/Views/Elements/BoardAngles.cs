using System.Numerics;

namespace VxMatch3;

/// <summary>Turns of things that face one of the four directions of the board.</summary>
internal static class BoardAngles
{
    /// <summary>Degrees, counter-clockwise, that turn something that points up into a direction.</summary>
    public static float FromUp(Vector3 direction) =>
        direction == Vector3.Zero ? 0 : (MathF.Atan2(direction.Y, direction.X) * (180 / MathF.PI)) - 90;
}
