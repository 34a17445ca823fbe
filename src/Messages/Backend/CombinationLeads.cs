using ProtoBuf;

namespace ProtoModels;

/// <summary>Leaderboards of a competition, with and without segments.</summary>
[ProtoContract]
public sealed class CombinationLeads : Extensible
{
    [ProtoMember(1)]
    public int competitionIndex { get; set; }

    [ProtoMember(2)]
    public List<Lead.SegmentedLeaderboard> segmentedLeaderboards { get; } = [];

    [ProtoMember(3)]
    public List<Lead.Leaderboard> nonSegmentedLeaderboards { get; } = [];

    [ProtoMember(4)]
    public long compEndTimestamp { get; set; }
}
