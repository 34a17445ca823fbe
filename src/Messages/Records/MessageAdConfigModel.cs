using ProtoBuf;

namespace ProtoModels;

/// <summary>An advertisement that is shown as a message.</summary>
[ProtoContract]
public sealed class MessageAdConfigModel
{
    [ProtoMember(1)]
    public string? actionLink { get; set; }

    [ProtoMember(2)]
    public ActionLinkType linkType { get; set; }

    [ProtoMember(3)]
    public string? iconImage { get; set; }

    [ProtoMember(4)]
    public string? screenshotImage { get; set; }

    [ProtoMember(5)]
    public int minVersion { get; set; }

    [ProtoMember(6)]
    public int playedGamesBeforeShow { get; set; }

    [ProtoMember(7)]
    public int maxNumShows { get; set; }

    [ProtoMember(8)]
    public int playedGamesBeforeShowAgain { get; set; }

    [ProtoMember(9)]
    public string? adUID { get; set; }

    [ProtoMember(10)]
    public string? title { get; set; }

    [ProtoMember(11)]
    public string? subtitle { get; set; }

    [ProtoMember(12)]
    public string? message { get; set; }
}
