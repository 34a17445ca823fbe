using ProtoBuf;

namespace ProtoModels;

/// <summary>The state of the cloud sync that sends snapshots of all files.</summary>
[ProtoContract]
public sealed class SnapshotSyncInfo
{
    [ProtoMember(1)]
    public int localSnapVersion { get; set; }

    [ProtoMember(2)]
    public string? localGuid { get; set; }

    /// <summary>The version of the last upload, until the server confirms it.</summary>
    [ProtoMember(3)]
    public int serverSnapSentVersion { get; set; }

    [ProtoMember(4)]
    public string? serverSentGuid { get; set; }

    /// <summary>The version on the server from which this device's progress continues.</summary>
    [ProtoMember(5)]
    public int serverSnapAcceptedVersion { get; set; }

    [ProtoMember(6)]
    public string? serverAcceptedGuid { get; set; }
}
