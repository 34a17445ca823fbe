/*
 * Forms the root message of an online pool turn. It joins the conditions at the start, the shot,
 * the commands and the score, and putBallsBackState nests a second pair of start and shot. Parts
 * that are null aren't written and read back as null, so a reader must check each part before
 * using it.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.PoolGameTypeOnlineSerialization;

/// <summary>One turn of an online pool game, as the players send it to each other.</summary>
[ProtoContract]
public sealed class PoolGameState : Extensible
{
    [ProtoMember(1)]
    public StartTurnParams? startTurnParams { get; set; }

    [ProtoMember(2)]
    public HitBallParams? hitBallParams { get; set; }

    [ProtoMember(3)]
    public List<Command> commands { get; } = [];

    [ProtoMember(4), DefaultValue("")]
    public string stateTurnId { get; set; } = "";

    /// <summary>
    /// The value -1 isn't written and comes back from the initializer, so attribute and initializer
    /// must change together; 0 is written as a real number.
    /// </summary>
    [ProtoMember(5), DefaultValue(-1)]
    public int playerTagThatWonServerId { get; set; } = -1;

    /// <summary>
    /// Holds an index, while the two members for the winner hold a tag; don't compare them without
    /// converting.
    /// </summary>
    [ProtoMember(6), DefaultValue(-1)]
    public int playerIndexThatHasStripesServerId { get; set; } = -1;

    [ProtoMember(7)]
    public int turnNumber { get; set; }

    [ProtoMember(8)]
    public GameScore? gameScore { get; set; }

    /// <summary>
    /// Being present isn't the only sign of content: TurnGameState also has its own isDefined flag.
    /// </summary>
    [ProtoMember(9)]
    public TurnGameState? putBallsBackState { get; set; }

    /// <summary>
    /// Kept apart from playerTagThatWonServerId, so setting one leaves the other at -1.
    /// </summary>
    [ProtoMember(10), DefaultValue(-1)]
    public int playerTagThatWonByScoreServerId { get; set; } = -1;
}
