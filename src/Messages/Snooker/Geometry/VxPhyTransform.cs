using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>Where a ball lies and how it is turned.</summary>
[ProtoContract]
public sealed class VxPhyTransform : Extensible
{
    [ProtoMember(1)]
    public InternalVector3? position { get; set; }

    [ProtoMember(2)]
    public InternalVector4? rotation { get; set; }
}
