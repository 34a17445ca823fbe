/*
 * Describes an event by its time span, texts and three lists: named values, explaining pages and
 * announcing messages. A page can hold buttons of its own, each with a label and an address. The
 * classes only carry data, so checking the time span and the client version is left to the code
 * that uses the event. Texts default to "", which is not written and reads back as "", so an
 * absent text and an empty one look alike.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels;

/// <summary>An event that is open to all players for a time.</summary>
[ProtoContract]
public sealed class OnlineEvent : Extensible
{
    /// <summary>
    /// A plain number without a stated unit; compare it only with values of the same unit. Both
    /// bounds read as 0 when absent, and nothing here checks their order.
    /// </summary>
    [ProtoMember(1)]
    public long startTimeTimestamp { get; set; }

    [ProtoMember(2)]
    public long endTimeTimestamp { get; set; }

    [ProtoMember(3), DefaultValue("")]
    public string name { get; set; } = "";

    [ProtoMember(4), DefaultValue("")]
    public string eventId { get; set; } = "";

    /// <summary>
    /// Reads as 0 when absent, which any version number of 0 or more satisfies.
    /// </summary>
    [ProtoMember(5)]
    public int min_client_version { get; set; }

    /// <summary>
    /// A list and not a dictionary, so a name can occur twice and a lookup has to search it.
    /// </summary>
    [ProtoMember(6)]
    public List<DataPoint> data { get; } = [];

    [ProtoMember(7), DefaultValue("")]
    public string imageUrl { get; set; } = "";

    [ProtoMember(8), DefaultValue("")]
    public string description { get; set; } = "";

    [ProtoMember(9)]
    public List<InfoPanel> panel { get; } = [];

    /// <summary>
    /// Separate from the pages in panel: these entries can name a promoted player and have a single
    /// link, while a page has a list of buttons.
    /// </summary>
    [ProtoMember(10)]
    public List<EventMessage> messages { get; } = [];

    /// <summary>A button that opens an address.</summary>
    [ProtoContract]
    public sealed class ButtonList : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string text { get; set; } = "";

        [ProtoMember(2), DefaultValue("")]
        public string url { get; set; } = "";
    }

    /// <summary>A named value of the event.</summary>
    [ProtoContract]
    public sealed class DataPoint : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string name { get; set; } = "";

        /// <summary>
        /// Values travel as text, so a number such as "25" must be parsed by the reader.
        /// </summary>
        [ProtoMember(2), DefaultValue("")]
        public string data_string { get; set; } = "";
    }

    /// <summary>A message that announces the event.</summary>
    [ProtoContract]
    public sealed class EventMessage : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string sender_image { get; set; } = "";

        [ProtoMember(2), DefaultValue("")]
        public string promoted_player_image { get; set; } = "";

        [ProtoMember(3), DefaultValue("")]
        public string promoted_player_name { get; set; } = "";

        [ProtoMember(4), DefaultValue("")]
        public string title { get; set; } = "";

        [ProtoMember(5), DefaultValue("")]
        public string open_link { get; set; } = "";

        [ProtoMember(6), DefaultValue("")]
        public string message { get; set; } = "";
    }

    /// <summary>A page that explains the event.</summary>
    [ProtoContract]
    public sealed class InfoPanel : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string imageUrl { get; set; } = "";

        [ProtoMember(2), DefaultValue("")]
        public string title { get; set; } = "";

        [ProtoMember(3), DefaultValue("")]
        public string footer { get; set; } = "";

        [ProtoMember(4), DefaultValue("")]
        public string main { get; set; } = "";

        /// <summary>
        /// Empty for a page without buttons; the order of the entries is kept on the wire.
        /// </summary>
        [ProtoMember(5)]
        public List<ButtonList> buttonList { get; } = [];
    }
}
