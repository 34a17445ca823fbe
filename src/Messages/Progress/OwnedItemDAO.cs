using ProtoBuf;

namespace ProtoModels;

/// <summary>An item that the player owns. Boosters have a count, and free lives last for a time in ticks.</summary>
[ProtoContract]
public sealed class OwnedItemDAO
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
