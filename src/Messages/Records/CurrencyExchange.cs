using ProtoBuf;

namespace ProtoModels;

/// <summary>An amount of money in a currency.</summary>
[ProtoContract]
public sealed class CurrencyExchange : Extensible
{
    [ProtoMember(1)]
    public string? currency { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public double amount { get; set; }
}
