/*
 * Stores the state of one league, with its members inline as LeagueMemberDAO entries.
 */
using ProtoBuf;

namespace ProtoModels;

/// <summary>A league with its members and matches.</summary>
[ProtoContract]
public sealed class LeagueDAO
{
    [ProtoMember(1)]
    public List<LeagueMemberDAO>? participants { get; set; }

    /// <summary>
    /// Data is matched by the number 2, so the spelling of the name has no effect on it.
    /// </summary>
    [ProtoMember(2)]
    public int machesPlayed { get; set; }

    [ProtoMember(3)]
    public long nextMatchActiveTime { get; set; }

    [ProtoMember(4)]
    public long creationTime { get; set; }

    [ProtoMember(5)]
    public int leagueLevel { get; set; }
}
