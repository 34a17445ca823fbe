using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The colour of a room's ribbon, or of a widget on a promotion.</summary>
[ProtoContract]
public sealed class InternalColor : Extensible
{
    [ProtoMember(1)]
    public float b { get; set; }

    [ProtoMember(2)]
    public float a { get; set; }

    [ProtoMember(3)]
    public float r { get; set; }

    [ProtoMember(4)]
    public float g { get; set; }
}
