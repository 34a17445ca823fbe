using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels;

/// <summary>Save files that the device and the backend send each other.</summary>
[ProtoContract]
public sealed class CloudSyncData : Extensible
{
    [ProtoMember(1)]
    public List<CloudSyncFile> files { get; } = [];

    [ProtoMember(2)]
    public int snapshotId { get; set; }

    [ProtoMember(3), DefaultValue("")]
    public string snapshotGUID { get; set; } = "";

    /// <summary>One save file on the server.</summary>
    [ProtoContract]
    public sealed class CloudSyncFile : Extensible
    {
        [ProtoMember(1)]
        public string? key { get; set; }

        [ProtoMember(2, IsRequired = true)]
        public int revision { get; set; }

        [ProtoMember(3)]
        public string? guid { get; set; }

        /// <summary>The bytes of the file as Base64; empty when the device has no such file.</summary>
        [ProtoMember(4)]
        public string? data { get; set; }
    }
}
