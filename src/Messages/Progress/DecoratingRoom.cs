using ProtoBuf;

namespace ProtoModels;

/// <summary>The items that the player has collected for one room.</summary>
[ProtoContract]
public sealed class DecoratingRoom
{
    [ProtoMember(1)]
    public string? name { get; set; }

    [ProtoMember(2)]
    public List<CollectableItemsModel.VarietyItem>? items { get; set; }
}
