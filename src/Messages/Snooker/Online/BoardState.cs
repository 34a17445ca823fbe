using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>Where the balls of a snooker table lie.</summary>
[ProtoContract]
public sealed class BoardState
{
    [ProtoMember(1)]
    public List<BallState>? state { get; set; }

    [ProtoMember(2)]
    public int score { get; set; }

    /// <summary>Where one ball lies.</summary>
    [ProtoContract]
    public sealed class BallState
    {
        [ProtoMember(1)]
        public Vector3? position { get; set; }

        [ProtoMember(2)]
        public Vector4? rotation { get; set; }

        [ProtoMember(3)]
        public bool isInGame { get; set; }
    }
}
