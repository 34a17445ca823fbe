using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>A vector of two components.</summary>
[ProtoContract]
public sealed class Vector2
{
    [ProtoMember(1)]
    public float x { get; set; }

    [ProtoMember(2)]
    public float y { get; set; }
}
