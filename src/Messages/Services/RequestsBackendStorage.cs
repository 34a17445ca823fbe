using ProtoBuf;

namespace ProtoModels;

/// <summary>The data of the backend's client that is kept until the next start.</summary>
[ProtoContract]
public sealed class RequestsBackendStorage
{
    [ProtoMember(1)]
    public string? lastKnownPid { get; set; }
}
