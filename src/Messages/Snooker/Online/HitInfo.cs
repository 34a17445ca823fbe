/*
 * Records one shot as two pairs of table and break, a normal one and one for a miss, together with
 * the turn's conditions and commands. The class isn't Extensible, so the serializer drops unknown
 * fields instead of passing them on.
 */
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>One shot of an online game with the table before and after it.</summary>
[ProtoContract]
public sealed class HitInfo
{
    [ProtoMember(1)]
    public BoardState? stateAtStart { get; set; }

    [ProtoMember(2)]
    public PlayerBreak? playerBreak { get; set; }

    /// <summary>
    /// Null messages aren't written, so a reader can test this member and breakMissed to see
    /// whether a miss was recorded.
    /// </summary>
    [ProtoMember(3)]
    public BoardState? stateMissed { get; set; }

    [ProtoMember(4)]
    public PlayerBreak? breakMissed { get; set; }

    [ProtoMember(5)]
    public int playerThatHitServerId { get; set; }

    [ProtoMember(6)]
    public float additionalTime { get; set; }

    [ProtoMember(7)]
    public float spentTime { get; set; }

    [ProtoMember(8)]
    public bool isReplayingMiss { get; set; }

    [ProtoMember(9)]
    public bool isMoving { get; set; }

    [ProtoMember(10)]
    public bool inGame { get; set; }

    [ProtoMember(11)]
    public bool isTimeout { get; set; }

    /// <summary>
    /// PlayerTurn has its own isFreeBall, isSnookered and turnNumber. Nothing here copies them
    /// across, so the writer must fill both places.
    /// </summary>
    [ProtoMember(12)]
    public bool isFreeBall { get; set; }

    [ProtoMember(13)]
    public bool isSnookered { get; set; }

    [ProtoMember(14)]
    public StartTurnParams? startTurnParams { get; set; }

    [ProtoMember(15)]
    public int turnNumber { get; set; }

    [ProtoMember(16)]
    public string? id { get; set; }

    [ProtoMember(17)]
    public HitBallParams? hitBallParams { get; set; }

    [ProtoMember(18)]
    public GameStateCommands? commands { get; set; }

    [ProtoMember(19)]
    public int playerThatWonServerId { get; set; }

    [ProtoMember(20)]
    public int continueFromPointOption { get; set; }
}
