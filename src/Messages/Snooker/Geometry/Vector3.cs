using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>A position, a direction or a movement in an online game.</summary>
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
