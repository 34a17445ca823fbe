/*
 * Bundles a player's profile, statistics and match formats into one message; null members aren't
 * sent, so the receiver must expect gaps.
 */
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>How a player introduces himself in a room.</summary>
[ProtoContract]
public sealed class RoomIntroMessage
{
    /// <summary>
    /// This is the RoomFormats of the namespace, not the one nested in MultiplayerRooms. Taking it
    /// from a room's data needs a copy member by member, or a round trip through bytes, which works
    /// because the field numbers agree.
    /// </summary>
    [ProtoMember(1)]
    public RoomFormats? formats { get; set; }

    [ProtoMember(2)]
    public double rankLevel { get; set; }

    [ProtoMember(3)]
    public long totalCashWon { get; set; }

    [ProtoMember(4)]
    public string? cueName { get; set; }

    [ProtoMember(5)]
    public int cueLevel { get; set; }

    [ProtoMember(6)]
    public string? analyticsId { get; set; }

    [ProtoMember(7)]
    public int gamesPlayed { get; set; }

    [ProtoMember(8)]
    public int gamesWon { get; set; }

    [ProtoMember(9)]
    public long totalCashWonInRoom { get; set; }

    [ProtoMember(10)]
    public int version { get; set; }

    [ProtoMember(11)]
    public string? chalkID { get; set; }

    [ProtoMember(12)]
    public bool isNameVerified { get; set; }

    [ProtoMember(13)]
    public bool isRegisteredUser { get; set; }

    [ProtoMember(14)]
    public bool wantsStategame { get; set; }

    [ProtoMember(15)]
    public MultiplayerStats? mutliplayerStats { get; set; }

    [ProtoMember(16)]
    public int trophies { get; set; }
}
