using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The position and rotation of a ball.</summary>
[ProtoContract]
public sealed class VxPhyTransform : Extensible
{
    [ProtoMember(1)]
    public InternalVector3? position { get; set; }

    [ProtoMember(2)]
    public InternalVector4? rotation { get; set; }
}
