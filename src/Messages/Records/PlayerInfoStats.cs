using ProtoBuf;

namespace ProtoModels;

/// <summary>Statistics of a player with device and version.</summary>
[ProtoContract]
public sealed class PlayerInfoStats
{
    [ProtoMember(1)]
    public string? playerId { get; set; }

    [ProtoMember(4)]
    public MultiplayerStats? stats { get; set; }

    [ProtoMember(5)]
    public string? device { get; set; }

    [ProtoMember(6)]
    public string? appVersion { get; set; }

    [ProtoMember(7)]
    public string? appBuildNumber { get; set; }
}
