using ProtoBuf;

namespace ProtoModels;

/// <summary>Everything in the inventory of the player.</summary>
[ProtoContract]
public sealed class OwnedItemsDAO
{
    [ProtoMember(1)]
    public List<OwnedItemDAO>? ownedItems { get; set; }

    [ProtoMember(2)]
    public List<UsedItemDAO>? usedItems { get; set; }
}
