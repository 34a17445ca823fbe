using ProtoBuf;

namespace ProtoModels;

/// <summary>The player and the friends who play, with their shared save files.</summary>
[ProtoContract]
public sealed class FriendsProfiles : Extensible
{
    [ProtoMember(1)]
    public string? myId { get; set; }

    [ProtoMember(2)]
    public string? myName { get; set; }

    [ProtoMember(3)]
    public FriendProfileData.Picture? myPicture { get; set; }

    [ProtoMember(4)]
    public List<FriendProfileData> profiles { get; } = [];

    /// <summary>A friend, with the files that were asked for.</summary>
    [ProtoContract]
    public sealed class FriendProfileData : Extensible
    {
        [ProtoMember(1)]
        public string? id { get; set; }

        [ProtoMember(2)]
        public string? name { get; set; }

        [ProtoMember(3)]
        public Picture? picture { get; set; }

        [ProtoMember(4)]
        public List<CloudSyncData.CloudSyncFile> files { get; } = [];

        [ProtoContract]
        public sealed class Picture : Extensible
        {
            [ProtoMember(1)]
            public Data? data { get; set; }

            /// <summary>The picture's address, and whether it is only a silhouette.</summary>
            [ProtoContract]
            public sealed class Data : Extensible
            {
                [ProtoMember(1, IsRequired = true)]
                public bool is_silhouette { get; set; }

                [ProtoMember(2)]
                public string? url { get; set; }
            }
        }
    }
}
