using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>A vector of two components that keeps unknown fields.</summary>
[ProtoContract]
public sealed class InternalVector2 : Extensible
{
    [ProtoMember(1)]
    public float x { get; set; }

    [ProtoMember(2)]
    public float y { get; set; }
}
