using ProtoBuf;

namespace ProtoModels;

/// <summary>A list of promotions without content.</summary>
[ProtoContract]
public sealed class Promotions
{
    [ProtoMember(1)]
    public List<Promotion>? promotions { get; set; }

    /// <summary>A promotion without members.</summary>
    [ProtoContract]
    public sealed class Promotion { }
}
