using ProtoBuf;

namespace ProtoModels;

/// <summary>Statistics of every multiplayer game and room.</summary>
[ProtoContract]
public sealed class MultiplayerStats
{
    [ProtoMember(1)]
    public string? playerId { get; set; }

    [ProtoMember(3)]
    public long startTrackingTimeTicks { get; set; }

    [ProtoMember(4)]
    public List<GameStats>? games { get; set; }

    [ProtoMember(5)]
    public List<RoomStats>? roomStats { get; set; }

    /// <summary>The points that a player made in a row.</summary>
    [ProtoContract]
    public sealed class Break
    {
        [ProtoMember(1)]
        public int score { get; set; }
    }

    /// <summary>The figures of one game.</summary>
    [ProtoContract]
    public sealed class GameStats
    {
        [ProtoMember(1)]
        public string? roomName { get; set; }

        [ProtoMember(2)]
        public long timeWhenPlayedTicks { get; set; }

        [ProtoMember(3)]
        public float shotTimeAverage { get; set; }

        [ProtoMember(4)]
        public float shotTimeMin { get; set; }

        [ProtoMember(5)]
        public float shotTimeMax { get; set; }

        [ProtoMember(6)]
        public float potPercentage { get; set; }

        [ProtoMember(7)]
        public int breakMin { get; set; }

        [ProtoMember(8)]
        public int breakMax { get; set; }

        [ProtoMember(9)]
        public float breakAverage { get; set; }

        [ProtoMember(10)]
        public List<Break>? breaks { get; set; }

        [ProtoMember(11)]
        public string? opponentId { get; set; }

        [ProtoMember(12)]
        public string? opponentName { get; set; }

        [ProtoMember(13)]
        public string? opponentImageUrl { get; set; }

        [ProtoMember(14)]
        public int opponentFlag { get; set; }

        [ProtoMember(15)]
        public int myScore { get; set; }

        [ProtoMember(16)]
        public int opponentScore { get; set; }

        [ProtoMember(17)]
        public bool isGameWon { get; set; }

        [ProtoMember(18)]
        public bool isDisconnect { get; set; }

        [ProtoMember(19)]
        public bool isPerfectBreak { get; set; }

        [ProtoMember(20)]
        public int gameIndex { get; set; }

        [ProtoMember(21)]
        public int gameInRoomIndex { get; set; }

        [ProtoMember(22)]
        public double opponentLevel { get; set; }

        [ProtoMember(23)]
        public bool isMyClientExitGameBeforeEnd { get; set; }

        [ProtoMember(24)]
        public int roomIndex { get; set; }

        [ProtoMember(25)]
        public int coins { get; set; }

        [ProtoMember(26)]
        public int attemptedShots { get; set; }

        [ProtoMember(27)]
        public int pottedBalls { get; set; }
    }

    /// <summary>The wins, losses and trophies in one room.</summary>
    [ProtoContract]
    public sealed class RoomStats
    {
        [ProtoMember(1)]
        public string? roomName { get; set; }

        [ProtoMember(2)]
        public int roomIdentifier { get; set; }

        [ProtoMember(3)]
        public int roomIndex { get; set; }

        [ProtoMember(4)]
        public int wonGames { get; set; }

        [ProtoMember(5)]
        public int lostGames { get; set; }

        [ProtoMember(6)]
        public SecureInt? trophies { get; set; }
    }
}
