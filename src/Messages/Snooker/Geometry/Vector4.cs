using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The rotation of a ball in an online game, as a quaternion.</summary>
[ProtoContract]
public sealed class Vector4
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
