/*
 * Describes the state from which a turn begins: whose turn it is, where the balls lie, which rules
 * apply and how the cue is aimed. PoolGameState carries it for the current turn, and TurnGameState
 * keeps another together with its shot. Members with a default other than zero have it twice, in
 * the attribute for writing and in the initializer for reading, and the two must agree.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.PoolGameTypeOnlineSerialization;

/// <summary>The conditions at the start of a turn of pool.</summary>
[ProtoContract]
public sealed class StartTurnParams : Extensible
{
    /// <summary>
    /// Player 0 is written, and only -1 is left out, so a missing field reads as -1 and not as
    /// player 0.
    /// </summary>
    [ProtoMember(1), DefaultValue(-1)]
    public int activePlayerServerId { get; set; } = -1;

    /// <summary>
    /// Each ball in it has its own index, position and rotation. Null when no board was sent.
    /// </summary>
    [ProtoMember(2)]
    public BoardState? stateAtTurnStart { get; set; }

    [ProtoMember(3)]
    public int continueOption { get; set; }

    [ProtoMember(4), DefaultValue("")]
    public string foulReason { get; set; } = "";

    [ProtoMember(5)]
    public bool didNominateBallTypeInThisTurn { get; set; }

    /// <summary>
    /// A missing field means 2, not 0. With another initializer, a sender's 2, which isn't written,
    /// would read as that other value.
    /// </summary>
    [ProtoMember(6), DefaultValue(2)]
    public int repositionType { get; set; } = 2;

    [ProtoMember(7)]
    public bool isNominationNeeded { get; set; }

    [ProtoMember(8)]
    public int ballOnType { get; set; }

    [ProtoMember(9)]
    public bool isFreeBall { get; set; }

    /// <summary>
    /// Holds ball indexes, not types. An index of 0 is kept, since entries of a list are written
    /// even when they are zero.
    /// </summary>
    [ProtoMember(10)]
    public List<int> touchingBallsIndexes { get; } = [];

    [ProtoMember(11)]
    public bool isSnookered { get; set; }

    [ProtoMember(12)]
    public bool canPutBallsBack { get; set; }

    [ProtoMember(13)]
    public bool isReplayingAShot { get; set; }

    [ProtoMember(14)]
    public bool adjustAiming { get; set; }

    [ProtoMember(15)]
    public float aimingAngle { get; set; }

    /// <summary>
    /// From number 16 on, a field's tag takes two bytes instead of one: 16 * 8 + 2 = 130, which is
    /// above 127.
    /// </summary>
    [ProtoMember(16)]
    public Vector3? aimingSpin { get; set; }

    [ProtoMember(17)]
    public Vector3? aimingCuePosition { get; set; }

    [ProtoMember(18)]
    public int putBallsBackCount { get; set; }
}
