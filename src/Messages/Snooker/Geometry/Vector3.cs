using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>A vector of three components.</summary>
[ProtoContract]
public sealed class Vector3
{
    [ProtoMember(1)]
    public float x { get; set; }

    [ProtoMember(2)]
    public float y { get; set; }

    [ProtoMember(3)]
    public float z { get; set; }
}
