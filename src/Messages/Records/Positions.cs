using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels;

/// <summary>The parts of the game for which the server sends data, with the server's time.</summary>
[ProtoContract]
public sealed class Positions : Extensible
{
    [ProtoMember(1)]
    public long serverTimeTimestamp { get; set; }

    [ProtoMember(2)]
    public List<Position> position { get; } = [];

    [ProtoMember(3), DefaultValue("")]
    public string pid { get; set; } = "";
}
