using ProtoBuf;

namespace ProtoModels;

/// <summary>The player's inventory: what is owned, and how much of it was used.</summary>
[ProtoContract]
public sealed class OwnedItemsDAO
{
    [ProtoMember(1)]
    public List<OwnedItemDAO>? ownedItems { get; set; }

    [ProtoMember(2)]
    public List<UsedItemDAO>? usedItems { get; set; }
}
