using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>A point on a plane. No other message contains it.</summary>
[ProtoContract]
public sealed class Vector2
{
    [ProtoMember(1)]
    public float x { get; set; }

    [ProtoMember(2)]
    public float y { get; set; }
}
