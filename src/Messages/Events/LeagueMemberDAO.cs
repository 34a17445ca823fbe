/*
 * Stores one participant with its results; LeagueDAO keeps these in a list.
 */
using ProtoBuf;

namespace ProtoModels;

/// <summary>One member of a league or a tournament.</summary>
[ProtoContract]
public sealed class LeagueMemberDAO
{
    [ProtoMember(1)]
    public string? name { get; set; }

    [ProtoMember(2)]
    public bool isHuman { get; set; }

    [ProtoMember(3)]
    public int flag { get; set; }

    [ProtoMember(4)]
    public int wins { get; set; }

    [ProtoMember(5)]
    public int points { get; set; }

    [ProtoMember(6)]
    public int difficulty { get; set; }

    /// <summary>
    /// Stored rather than worked out from points or wins, so whoever updates those must set it
    /// separately. It is 0 until set.
    /// </summary>
    [ProtoMember(7)]
    public int prevRank { get; set; }
}
