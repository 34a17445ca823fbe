using ProtoBuf;

namespace ProtoModels;

/// <summary>How many of an item the player has used. All members except the name and the count are unused.</summary>
[ProtoContract]
public sealed class UsedItemDAO
{
    [ProtoMember(1)]
    public string? name { get; set; }

    [ProtoMember(2)]
    public long purchaseTime { get; set; }

    [ProtoMember(3)]
    public long lastCheckTime { get; set; }

    [ProtoMember(4)]
    public long timeLeft { get; set; }

    [ProtoMember(5)]
    public long totalDuration { get; set; }

    [ProtoMember(6)]
    public long count { get; set; }
}
