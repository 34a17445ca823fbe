using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>How a ball moves and spins.</summary>
[ProtoContract]
public sealed class VxPhyMotionParams : Extensible
{
    [ProtoMember(1)]
    public InternalVector3? velocity { get; set; }

    [ProtoMember(2)]
    public InternalVector3? angularVelocity { get; set; }
}
