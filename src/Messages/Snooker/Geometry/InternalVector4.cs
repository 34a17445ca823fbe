using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>A rotation in a recording, as a quaternion.</summary>
[ProtoContract]
public sealed class InternalVector4 : Extensible
{
    [ProtoMember(1)]
    public float x { get; set; }

    [ProtoMember(2)]
    public float y { get; set; }

    [ProtoMember(3)]
    public float z { get; set; }

    [ProtoMember(4)]
    public float w { get; set; }
}
