using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels;

/// <summary>Leaderboards of one online event.</summary>
[ProtoContract]
public sealed class EventLeads : Extensible
{
    [ProtoMember(1)]
    public int competitionIndex { get; set; }

    [ProtoMember(2)]
    public long endTimestamp { get; set; }

    [ProtoMember(3)]
    public long startTimestamp { get; set; }

    [ProtoMember(4)]
    public List<Lead.SegmentedLeaderboard> segmentedLeaderboards { get; } = [];

    [ProtoMember(5)]
    public List<Lead.Leaderboard> nonSegmentedLeaderboards { get; } = [];

    [ProtoMember(6), DefaultValue("")]
    public string eventId { get; set; } = "";
}
