/*
 * Models a batch of messages, each with texts, an optional sender and a list of attachments. An
 * attachment names a function by key and supplies its arguments as a list of Params. The classes
 * only hold data, so looking up the key and running the action is up to the code that reads them.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels;

/// <summary>Messages of the server that the game shows or acts on.</summary>
[ProtoContract]
public sealed class ServerMessages : Extensible
{
    [ProtoMember(1)]
    public List<VxServerMessage> messages { get; } = [];

    /// <summary>One message to the player.</summary>
    [ProtoContract]
    public sealed class VxServerMessage : Extensible
    {
        /// <summary>
        /// Has no default value, so null means the field was absent, while an empty text is written
        /// and read back as empty. The same holds for message, type and requestId, but not for
        /// imageUrl, where both cases give "".
        /// </summary>
        [ProtoMember(1)]
        public string? title { get; set; }

        [ProtoMember(2)]
        public string? message { get; set; }

        [ProtoMember(3)]
        public string? type { get; set; }

        [ProtoMember(4)]
        public Sender? sender { get; set; }

        [ProtoMember(5), DefaultValue("")]
        public string imageUrl { get; set; } = "";

        [ProtoMember(6)]
        public List<Attachment> attachments { get; } = [];

        [ProtoMember(7)]
        public string? requestId { get; set; }

        /// <summary>An action that the message asks the game for.</summary>
        [ProtoContract]
        public sealed class Attachment : Extensible
        {
            [ProtoMember(1)]
            public string? functionKey { get; set; }

            /// <summary>
            /// Repeated fields keep their order on the wire, so arguments can be matched by
            /// position.
            /// </summary>
            [ProtoMember(2)]
            public List<Params> args { get; } = [];

            /// <summary>One argument of the action.</summary>
            [ProtoContract]
            public sealed class Params : Extensible
            {
                /// <summary>
                /// Each Params has one slot per type and no marker for the slot in use; an intArg
                /// of 0 looks the same as one that was not sent.
                /// </summary>
                [ProtoMember(1), DefaultValue("")]
                public string stringArg { get; set; } = "";

                [ProtoMember(2)]
                public int intArg { get; set; }

                [ProtoMember(3)]
                public float floatArg { get; set; }

                [ProtoMember(4)]
                public bool boolArg { get; set; }
            }
        }

        /// <summary>Who sent the message.</summary>
        [ProtoContract]
        public sealed class Sender : Extensible
        {
            [ProtoMember(1)]
            public string? name { get; set; }

            [ProtoMember(2), DefaultValue("")]
            public string FBId { get; set; } = "";
        }
    }
}
