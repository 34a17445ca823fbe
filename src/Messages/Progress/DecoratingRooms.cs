using ProtoBuf;

namespace ProtoModels;

/// <summary>The inventory of all rooms.</summary>
[ProtoContract]
public sealed class DecoratingRooms
{
    [ProtoMember(1)]
    public List<DecoratingRoom>? rooms { get; set; }
}
