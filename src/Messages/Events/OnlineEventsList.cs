using ProtoBuf;

namespace ProtoModels;

/// <summary>The online events, with the server's time.</summary>
[ProtoContract]
public sealed class OnlineEventsList : Extensible
{
    [ProtoMember(1)]
    public long serverTimeTimestamp { get; set; }

    [ProtoMember(2)]
    public List<OnlineEvent> eventsList { get; } = [];
}
