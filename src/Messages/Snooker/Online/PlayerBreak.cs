/*
 * Groups one player's successive turns with the balls potted in each, and adds foul flags for the
 * break as a whole; HitInfo refers to single breaks, while Score keeps a list of them.
 */
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The turns that one player has in a row.</summary>
[ProtoContract]
public sealed class PlayerBreak
{
    [ProtoMember(1)]
    public List<PlayerTurn>? turns { get; set; }

    [ProtoMember(2)]
    public bool isFoul { get; set; }

    [ProtoMember(3)]
    public bool isFoulWithoutScratch { get; set; }

    /// <summary>One turn of the break.</summary>
    [ProtoContract]
    public sealed class PlayerTurn
    {
        /// <summary>
        /// An empty list writes nothing and reads back as null, so code that walks the balls must
        /// accept null as "none potted".
        /// </summary>
        [ProtoMember(1)]
        public List<PottedBall>? pottedBalls { get; set; }

        [ProtoMember(2)]
        public bool isFreeBall { get; set; }

        [ProtoMember(3)]
        public bool isSnookered { get; set; }

        [ProtoMember(4)]
        public int turnFinishReason { get; set; }

        [ProtoMember(5)]
        public int turnNumber { get; set; }

        /// <summary>
        /// Null means that no velocity was sent; a ball at rest is a Vector3 of zeros.
        /// </summary>
        [ProtoMember(6)]
        public Vector3? motionVelocity { get; set; }

        [ProtoMember(7)]
        public Vector3? motionAngularVelocity { get; set; }

        [ProtoMember(8)]
        public Vector3? playerTurnPosition { get; set; }

        /// <summary>A ball that was potted.</summary>
        [ProtoContract]
        public sealed class PottedBall
        {
            [ProtoMember(1)]
            public int ballType { get; set; }
        }
    }
}
