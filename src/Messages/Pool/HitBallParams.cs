/*
 * Carries the input of one shot: the pose of the cue ball, its new velocities, the time steps and
 * the aiming values. PoolGameState holds it for the current turn, and TurnGameState holds another
 * next to the start of that turn. Nothing is calculated or checked here.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.PoolGameTypeOnlineSerialization;

/// <summary>How the cue hit the ball in a pool game.</summary>
[ProtoContract]
public sealed class HitBallParams : Extensible
{
    /// <summary>
    /// The attribute and the initializer must both say -1: the serializer leaves out a value equal
    /// to the default, and the initializer puts it back on reading. Player 0 is therefore written
    /// and stays distinct from "no player".
    /// </summary>
    [ProtoMember(1), DefaultValue(-1)]
    public int playerThatHitServerId { get; set; } = -1;

    [ProtoMember(2)]
    public Vector3? cueBallPosition { get; set; }

    [ProtoMember(3)]
    public Quaternion? cueBallRotation { get; set; }

    /// <summary>
    /// Null and a zero vector stay distinct: null isn't written, while a zero vector is written as
    /// an empty message and reads back as an object.
    /// </summary>
    [ProtoMember(4)]
    public Vector3? newVelocity { get; set; }

    [ProtoMember(5)]
    public Vector3? newAngularVelocity { get; set; }

    [ProtoMember(6)]
    public bool useIntegrateSym { get; set; }

    [ProtoMember(7)]
    public float symDeltaTime { get; set; }

    [ProtoMember(8)]
    public float integrateDeltaTime { get; set; }

    [ProtoMember(9)]
    public float angle { get; set; }

    [ProtoMember(10)]
    public float normPower { get; set; }

    [ProtoMember(11)]
    public Vector3? spin { get; set; }

    [ProtoMember(12)]
    public float verticalAngle { get; set; }

    /// <summary>
    /// Without a default of its own, a missing number reads as 0, the same as pocket 0.
    /// </summary>
    [ProtoMember(13)]
    public int nominatedPocket { get; set; }
}
