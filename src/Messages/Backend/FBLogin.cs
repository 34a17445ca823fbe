using ProtoBuf;

namespace ProtoModels;

/// <summary>A social account with the player id that belongs to it.</summary>
[ProtoContract]
public sealed class FBLogin : Extensible
{
    [ProtoMember(1)]
    public string? fbId { get; set; }

    [ProtoMember(2)]
    public string? pid { get; set; }
}
