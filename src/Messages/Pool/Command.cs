using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.PoolGameTypeOnlineSerialization;

/// <summary>A command of one player to the other.</summary>
[ProtoContract]
public sealed class Command : Extensible
{
    [ProtoMember(1)]
    public int type { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string commandId { get; set; } = "";
}
