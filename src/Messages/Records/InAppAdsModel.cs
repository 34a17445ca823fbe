using ProtoBuf;

namespace ProtoModels;

/// <summary>The advertisements of a campaign.</summary>
[ProtoContract]
public sealed class InAppAdsModel
{
    [ProtoMember(1)]
    public List<AdConfigModel>? adConfig { get; set; }

    [ProtoMember(2)]
    public long secondsTillPoll { get; set; }

    [ProtoMember(3)]
    public string? serverURL { get; set; }

    [ProtoMember(4)]
    public string? campaignName { get; set; }

    [ProtoMember(5)]
    public int columnsTip { get; set; }

    [ProtoMember(6)]
    public List<MessageAdConfigModel>? adMessageConfig { get; set; }
}
