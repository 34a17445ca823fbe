using ProtoBuf;

namespace ProtoModels;

/// <summary>One consumed purchase of the store.</summary>
[ProtoContract]
public sealed class InAppPurchaseDAO
{
    [ProtoMember(1)]
    public int coins { get; set; }

    [ProtoMember(2)]
    public bool purchasedSomething { get; set; }

    [ProtoMember(3)]
    public string? productId { get; set; }

    [ProtoMember(4)]
    public long timeUtc { get; set; }

    /// <summary>The store's token for the purchase.</summary>
    [ProtoMember(5)]
    public string? receipt { get; set; }

    [ProtoMember(6)]
    public string? tag { get; set; }
}
