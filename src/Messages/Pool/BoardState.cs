using ProtoBuf;

namespace ProtoModels.PoolGameTypeOnlineSerialization;

/// <summary>The positions of the balls on a pool table.</summary>
[ProtoContract]
public sealed class BoardState : Extensible
{
    [ProtoMember(1)]
    public List<BallState> state { get; } = [];

    /// <summary>The position of one ball.</summary>
    [ProtoContract]
    public sealed class BallState : Extensible
    {
        [ProtoMember(1)]
        public int ballIndex { get; set; }

        [ProtoMember(2)]
        public int ballType { get; set; }

        [ProtoMember(3)]
        public Vector3? position { get; set; }

        [ProtoMember(4)]
        public Quaternion? rotation { get; set; }

        [ProtoMember(5)]
        public bool isInGame { get; set; }
    }
}
