using ProtoBuf;

namespace ProtoModels;

/// <summary>The mails that the backend holds for the player.</summary>
[ProtoContract]
public sealed class MessageList : Extensible
{
    [ProtoMember(1)]
    public List<MessageDetails.MessagePoint> messages { get; } = [];
}
