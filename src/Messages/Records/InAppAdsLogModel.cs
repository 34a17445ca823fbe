using ProtoBuf;

namespace ProtoModels;

/// <summary>The log of all advertisements.</summary>
[ProtoContract]
public sealed class InAppAdsLogModel
{
    [ProtoMember(1)]
    public List<AdLogModel>? adLog { get; set; }

    [ProtoMember(2)]
    public long lastSuccessfullsuccessPollUnixTimestamp { get; set; }

    [ProtoMember(3)]
    public int lastInterstitialClick { get; set; }
}
