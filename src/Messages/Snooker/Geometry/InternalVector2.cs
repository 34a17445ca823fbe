using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The spin of a recorded shot, or a position on a promotion.</summary>
[ProtoContract]
public sealed class InternalVector2 : Extensible
{
    [ProtoMember(1)]
    public float x { get; set; }

    [ProtoMember(2)]
    public float y { get; set; }
}
