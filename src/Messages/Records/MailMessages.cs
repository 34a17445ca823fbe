using ProtoBuf;

namespace ProtoModels;

/// <summary>Mails that the player has received.</summary>
[ProtoContract]
public sealed class MailMessages
{
    [ProtoMember(1)]
    public List<Message>? messages { get; set; }

    /// <summary>One mail, and whether it was read.</summary>
    [ProtoContract]
    public sealed class Message
    {
        [ProtoMember(1)]
        public string? senderName { get; set; }

        [ProtoMember(2)]
        public string? text { get; set; }

        [ProtoMember(3)]
        public bool isRead { get; set; }

        [ProtoMember(4)]
        public long timeReceived { get; set; }

        [ProtoMember(5)]
        public long timeRead { get; set; }

        [ProtoMember(6)]
        public string? action { get; set; }
    }
}
