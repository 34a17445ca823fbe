using ProtoBuf;

namespace ProtoModels.PoolGameTypeOnlineSerialization;

/// <summary>A point or a direction on the pool table.</summary>
[ProtoContract]
public sealed class Vector3 : Extensible
{
    [ProtoMember(1)]
    public float x { get; set; }

    [ProtoMember(2)]
    public float y { get; set; }

    [ProtoMember(3)]
    public float z { get; set; }
}
