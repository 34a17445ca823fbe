using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The state of an online game between two turns.</summary>
[ProtoContract]
public sealed class State
{
    [ProtoMember(1)]
    public int version { get; set; }

    [ProtoMember(2)]
    public int activePlayerServerId { get; set; }

    [ProtoMember(3)]
    public List<Score>? scores { get; set; }

    [ProtoMember(4)]
    public HitInfo? currentHit { get; set; }

    [ProtoMember(5)]
    public int gameNum { get; set; }
}
