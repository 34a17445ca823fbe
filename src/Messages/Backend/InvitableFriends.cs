using ProtoBuf;

namespace ProtoModels;

/// <summary>Friends who can be invited.</summary>
[ProtoContract]
public sealed class InvitableFriends : Extensible
{
    [ProtoMember(1)]
    public List<InvitableFriend> data { get; } = [];

    /// <summary>A friend who can be invited.</summary>
    [ProtoContract]
    public sealed class InvitableFriend : Extensible
    {
        [ProtoMember(1)]
        public string? id { get; set; }

        [ProtoMember(2)]
        public string? name { get; set; }

        [ProtoMember(3)]
        public Picture? picture { get; set; }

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
