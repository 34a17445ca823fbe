using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>A condition that a player must meet to see a promotion.</summary>
[ProtoContract]
public sealed class AccessFilter : Extensible
{
    [ProtoMember(1)]
    public int type { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string parameter { get; set; } = "";

    [ProtoMember(3)]
    public bool isOpposite { get; set; }
}
