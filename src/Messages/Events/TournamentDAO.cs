using ProtoBuf;

namespace ProtoModels;

/// <summary>A running tournament.</summary>
[ProtoContract]
public sealed class TournamentDAO
{
    [ProtoMember(1)]
    public List<LeagueMemberDAO>? participants { get; set; }

    [ProtoMember(2)]
    public int machesPlayed { get; set; }

    [ProtoMember(3)]
    public int tournamentType { get; set; }

    [ProtoMember(4)]
    public string? stage { get; set; }

    [ProtoMember(5)]
    public string? semiName { get; set; }

    [ProtoMember(6)]
    public string? quarterName { get; set; }

    [ProtoMember(7)]
    public string? tirdPlaceName { get; set; }

    [ProtoMember(8)]
    public string? finalsName { get; set; }

    [ProtoMember(9)]
    public string? buttonName { get; set; }
}
