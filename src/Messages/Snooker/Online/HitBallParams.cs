using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>How the cue hit the ball in a snooker game.</summary>
[ProtoContract]
public sealed class HitBallParams
{
    [ProtoMember(1)]
    public Vector3? cueBallPosition { get; set; }

    [ProtoMember(2)]
    public Vector4? cueBallRotation { get; set; }

    [ProtoMember(3)]
    public Vector3? newVelocity { get; set; }

    [ProtoMember(4)]
    public Vector3? newAngularVelocity { get; set; }
}
