using ProtoBuf;

namespace ProtoModels.PoolGameTypeOnlineSerialization;

/// <summary>The start of a turn and its shot, kept to put the balls back.</summary>
[ProtoContract]
public sealed class TurnGameState : Extensible
{
    [ProtoMember(1)]
    public StartTurnParams? startTurnParams { get; set; }

    [ProtoMember(2)]
    public HitBallParams? hitBallParams { get; set; }

    [ProtoMember(3)]
    public bool isDefined { get; set; }
}
