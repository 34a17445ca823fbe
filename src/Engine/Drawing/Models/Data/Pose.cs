using System.Numerics;

namespace Corvella.Engine;

/// <summary>The transform of a model's node, relative to its parent.</summary>
public record struct Pose(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public static Pose Lerp(in Pose from, in Pose to, float t) =>
        new(
            Vector3.Lerp(from.Position, to.Position, t),
            Quaternion.Lerp(from.Rotation, to.Rotation, t),
            Vector3.Lerp(from.Scale, to.Scale, t)
        );
}
