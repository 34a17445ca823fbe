using ProtoBuf;

namespace ProtoModels;

/// <summary>The player's inventory: the owned items, and how many of each were used.</summary>
[ProtoContract]
public sealed class OwnedItemsDAO
{
    [ProtoMember(1)]
    public List<OwnedItemDAO>? ownedItems { get; set; }

    [ProtoMember(2)]
    public List<UsedItemDAO>? usedItems { get; set; }
}
