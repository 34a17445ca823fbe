/*
 * Holds the score part of a PoolGameState message: a list of shots, each with its potted balls,
 * and a list of points. The classes only carry data, so the code that fills them must keep points
 * and shots consistent. Unknown fields survive a read and a write, because the classes derive from
 * Extensible.
 */
using ProtoBuf;

namespace ProtoModels.PoolGameTypeOnlineSerialization;

/// <summary>The shots and points of a pool game.</summary>
[ProtoContract]
public sealed class GameScore : Extensible
{
    /// <summary>
    /// The list has no setter; the serializer adds to it, so without shots it reads as empty, not
    /// null.
    /// </summary>
    [ProtoMember(1)]
    public List<PlayerShot> playerShots { get; } = [];

    /// <summary>
    /// An entry doesn't name its player, so only its position in the list tells the entries apart.
    /// Keep the order when changing it.
    /// </summary>
    [ProtoMember(2)]
    public List<PlayerScore> playerScores { get; } = [];

    [ProtoContract]
    public sealed class PlayerScore : Extensible
    {
        /// <summary>
        /// With 0 points the entry is still written, as an empty message, so later entries keep
        /// their positions.
        /// </summary>
        [ProtoMember(1)]
        public int points { get; set; }
    }

    /// <summary>The result of one shot.</summary>
    [ProtoContract]
    public sealed class PlayerShot : Extensible
    {
        /// <summary>
        /// Unlike HitBallParams.playerThatHitServerId, this has no default of -1: a missing number
        /// reads as 0.
        /// </summary>
        [ProtoMember(1)]
        public int playerIndexServerId { get; set; }

        [ProtoMember(2)]
        public bool isFoul { get; set; }

        [ProtoMember(3)]
        public bool isTimeout { get; set; }

        /// <summary>
        /// Several balls can fall in one shot, so this is a list; it stays empty when none did.
        /// </summary>
        [ProtoMember(4)]
        public List<PottedBallDescriptor> potted { get; } = [];

        [ProtoMember(5)]
        public bool isSnookered { get; set; }

        [ProtoMember(6)]
        public bool isFreeBall { get; set; }

        [ProtoMember(7)]
        public bool isPutBallsBack { get; set; }
    }

    /// <summary>A ball that was potted.</summary>
    [ProtoContract]
    public sealed class PottedBallDescriptor : Extensible
    {
        [ProtoMember(1)]
        public int pottedType { get; set; }
    }
}
