using ProtoBuf;

namespace ProtoModels;

/// <summary>What the client of the backend remembers between launches.</summary>
[ProtoContract]
public sealed class RequestsBackendStorage
{
    [ProtoMember(1)]
    public string? lastKnownPid { get; set; }
}
