/*
 * Defines protobuf-net contracts for one mail: a MessagePoint holds the ids, texts and read flag
 * and refers to an optional MessageBody and MessageAttachment. MessageList carries the points,
 * while the outer class only gives the nested types their scope. Values are matched by ProtoMember
 * number, not by property name, so a number must keep its meaning and type. Extensible keeps input
 * fields whose numbers are not declared and writes them out again.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels;

/// <summary>Contains the types for the parts of a mail from the backend, but no data itself.</summary>
[ProtoContract]
public sealed class MessageDetails : Extensible
{
    /// <summary>An attachment of a message.</summary>
    [ProtoContract]
    public sealed class MessageAttachment : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string attachment { get; set; } = "";
    }

    /// <summary>A message's text and data.</summary>
    [ProtoContract]
    public sealed class MessageBody : Extensible
    {
        /// <summary>
        /// Numbering starts at 2 here, so a field 1 in the input goes to the extension data and not
        /// to a property.
        /// </summary>
        [ProtoMember(2), DefaultValue("")]
        public string data { get; set; } = "";

        [ProtoMember(3), DefaultValue("")]
        public string message { get; set; } = "";
    }

    /// <summary>One message, with its sender and receiver.</summary>
    [ProtoContract]
    public sealed class MessagePoint : Extensible
    {
        [ProtoMember(1)]
        public long message_id { get; set; }

        [ProtoMember(2)]
        public long sender { get; set; }

        [ProtoMember(4)]
        public long player_id { get; set; }

        /// <summary>
        /// A number, unlike send_date under 16, which is text; nothing here converts one into the
        /// other.
        /// </summary>
        [ProtoMember(5)]
        public long send_date_old { get; set; }

        [ProtoMember(6), DefaultValue("")]
        public string app { get; set; } = "";

        [ProtoMember(7)]
        public bool is_read { get; set; }

        /// <summary>
        /// Stays null when field 8 is absent, so check it before reading the text.
        /// </summary>
        [ProtoMember(8)]
        public MessageBody? message_body { get; set; }

        [ProtoMember(9)]
        public long external_id { get; set; }

        [ProtoMember(10), DefaultValue("")]
        public string external_id_type { get; set; } = "";

        [ProtoMember(11)]
        public long external_index { get; set; }

        [ProtoMember(12)]
        public MessageAttachment? attachments { get; set; }

        [ProtoMember(13), DefaultValue("")]
        public string title { get; set; } = "";

        [ProtoMember(14), DefaultValue("")]
        public string sender_img { get; set; } = "";

        [ProtoMember(15)]
        public Lead.Leaderboard.Ranking? rank_obj { get; set; }

        [ProtoMember(16), DefaultValue("")]
        public string send_date { get; set; } = "";
    }
}
