using ProtoBuf;

namespace ProtoModels;

/// <summary>An item that the character wears or holds.</summary>
[ProtoContract]
public sealed class UsedItemProperty
{
    [ProtoMember(1)]
    public int type { get; set; }

    [ProtoMember(2)]
    public string? activeId { get; set; }
}
