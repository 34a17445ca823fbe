using ProtoBuf;

namespace ProtoModels;

/// <summary>The state of the cloud sync that sends each file separately.</summary>
[ProtoContract]
public sealed class CloudSyncInfo
{
    [ProtoMember(1)]
    public List<CloudSyncFileInfo>? files { get; set; }

    /// <summary>The local and the server state of one synchronised file.</summary>
    [ProtoContract]
    public sealed class CloudSyncFileInfo
    {
        [ProtoMember(1)]
        public string? filename { get; set; }

        [ProtoMember(2)]
        public CloudSyncData.CloudSyncFile? previousServerState { get; set; }

        [ProtoMember(3)]
        public CloudSyncData.CloudSyncFile? serverState { get; set; }

        [ProtoMember(4)]
        public string? localGuid { get; set; }

        [ProtoMember(5)]
        public bool isInConflict { get; set; }
    }
}
