using ProtoBuf;

namespace ProtoModels;

/// <summary>Replies of the backend kept for reuse.</summary>
[ProtoContract]
public sealed class RequestCache
{
    [ProtoMember(1)]
    public List<Request>? requests { get; set; }

    /// <summary>One kept reply, with the local time at which it expires.</summary>
    [ProtoContract]
    public sealed class Request
    {
        [ProtoMember(1)]
        public string? key { get; set; }

        /// <summary>The bytes of the reply as Base64.</summary>
        [ProtoMember(2)]
        public string? bytesString { get; set; }

        [ProtoMember(3)]
        public long ticksToExpire { get; set; }
    }
}
