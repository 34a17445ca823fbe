using ProtoBuf;

namespace ProtoModels;

/// <summary>The id that the backend gave the player.</summary>
[ProtoContract]
public sealed class Pid : Extensible
{
    [ProtoMember(1)]
    public string? pid { get; set; }
}
