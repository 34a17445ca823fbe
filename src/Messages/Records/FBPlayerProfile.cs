using ProtoBuf;

namespace ProtoModels;

/// <summary>The profile of a social account.</summary>
[ProtoContract]
public sealed class FBPlayerProfile : Extensible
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

        /// <summary>The picture's address and size, and whether it is only a silhouette.</summary>
        [ProtoContract]
        public sealed class Data : Extensible
        {
            [ProtoMember(1, IsRequired = true)]
            public bool is_silhouette { get; set; }

            [ProtoMember(2)]
            public string? url { get; set; }

            [ProtoMember(3)]
            public int width { get; set; }

            [ProtoMember(4)]
            public int height { get; set; }
        }
    }
}
