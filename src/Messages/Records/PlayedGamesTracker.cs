using ProtoBuf;

namespace ProtoModels;

/// <summary>The games of the player against others.</summary>
[ProtoContract]
public sealed class PlayedGamesTracker
{
    [ProtoMember(1)]
    public List<PlayedGame>? playedGames { get; set; }

    /// <summary>One game: against whom, where, and how it ended.</summary>
    [ProtoContract]
    public sealed class PlayedGame
    {
        [ProtoMember(1)]
        public string? opponentId { get; set; }

        [ProtoMember(2)]
        public int currency { get; set; }

        [ProtoMember(3)]
        public bool isWon { get; set; }

        [ProtoMember(4)]
        public long timePlayed { get; set; }

        [ProtoMember(5)]
        public int room { get; set; }
    }
}
