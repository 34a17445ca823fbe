using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The positions of the balls on a snooker table.</summary>
[ProtoContract]
public sealed class BoardState
{
    [ProtoMember(1)]
    public List<BallState>? state { get; set; }

    [ProtoMember(2)]
    public int score { get; set; }

    /// <summary>The position of one ball.</summary>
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
