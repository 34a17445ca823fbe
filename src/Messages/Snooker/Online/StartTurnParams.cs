/*
 * Tells the player of the next turn what is allowed and where to aim first; HitInfo carries it
 * along with the shot.
 */
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The conditions at the start of a turn of snooker.</summary>
[ProtoContract]
public sealed class StartTurnParams
{
    [ProtoMember(1)]
    public int playerTag { get; set; }

    [ProtoMember(2)]
    public bool canMoveCueBall { get; set; }

    [ProtoMember(3)]
    public bool isFirstBreak { get; set; }

    [ProtoMember(4)]
    public int boundsType { get; set; }

    [ProtoMember(5)]
    public bool canPutBallsBack { get; set; }

    [ProtoMember(6)]
    public bool adjustStartAim { get; set; }

    /// <summary>
    /// Null when no direction was sent, so test it even if adjustStartAim is true.
    /// </summary>
    [ProtoMember(7)]
    public Vector3? aimDirection { get; set; }
}
