using ProtoBuf;

namespace ProtoModels;

/// <summary>One advertisement, and how often it may be shown.</summary>
[ProtoContract]
public sealed class AdConfigModel
{
    [ProtoMember(1)]
    public string? actionLink { get; set; }

    [ProtoMember(2)]
    public ActionLinkType linkType { get; set; }

    [ProtoMember(3)]
    public string? iconImage { get; set; }

    [ProtoMember(4)]
    public string? badgeImage { get; set; }

    [ProtoMember(5)]
    public float weight { get; set; }

    [ProtoMember(6)]
    public float minWeight { get; set; }

    [ProtoMember(7)]
    public int impressionsToMinWeight { get; set; }

    [ProtoMember(8)]
    public int clicksToMinWeight { get; set; }

    [ProtoMember(9)]
    public int groupIndex { get; set; }
}
