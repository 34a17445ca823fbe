using ProtoBuf;

namespace ProtoModels;

/// <summary>Messages about online events.</summary>
[ProtoContract]
public sealed class OnlineEventMessageList : Extensible
{
    [ProtoMember(1)]
    public List<OnlineEvent.EventMessage> messages { get; } = [];
}
