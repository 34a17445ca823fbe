using ProtoBuf;

namespace ProtoModels;

/// <summary>How often one advertisement was shown and clicked.</summary>
[ProtoContract]
public sealed class AdLogModel
{
    [ProtoMember(1)]
    public string? adLink { get; set; }

    [ProtoMember(2)]
    public int timesShown { get; set; }

    [ProtoMember(3)]
    public int timesClicked { get; set; }

    [ProtoMember(4)]
    public int gamesPlayedWhenLastClick { get; set; }
}
