using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels;

/// <summary>A named part of the game for which the server sends data.</summary>
[ProtoContract]
public sealed class Position : Extensible
{
    [ProtoMember(1), DefaultValue("")]
    public string position_id { get; set; } = "";

    [ProtoMember(2)]
    public List<positionData> data { get; } = [];

    [ProtoMember(3), DefaultValue("")]
    public string app { get; set; } = "";

    [ProtoMember(4), DefaultValue("")]
    public string name { get; set; } = "";

    /// <summary>One entry of the data, and the platform that it is meant for.</summary>
    [ProtoContract]
    public sealed class positionData : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string name { get; set; } = "";

        [ProtoMember(2)]
        public PositionDataValue? value { get; set; }

        [ProtoMember(3), DefaultValue("")]
        public string type { get; set; } = "";

        [ProtoMember(4), DefaultValue("")]
        public string index { get; set; } = "";

        [ProtoMember(5), DefaultValue("")]
        public string group { get; set; } = "";

        [ProtoMember(6), DefaultValue("")]
        public string platform { get; set; } = "";
    }

    [ProtoContract]
    public sealed class PositionDataValue : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string name { get; set; } = "";

        [ProtoMember(2), DefaultValue("")]
        public string value { get; set; } = "";
    }
}
