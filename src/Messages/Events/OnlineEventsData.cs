using ProtoBuf;

namespace ProtoModels;

/// <summary>Progress of the player in online events.</summary>
[ProtoContract]
public sealed class OnlineEventsData
{
    [ProtoMember(1)]
    public List<OnlineEventData>? events { get; set; }

    /// <summary>A replay that the player has liked.</summary>
    [ProtoContract]
    public sealed class LikesData
    {
        [ProtoMember(1)]
        public string? playerId { get; set; }

        [ProtoMember(2)]
        public string? replayId { get; set; }
    }

    /// <summary>The player's progress in one event.</summary>
    [ProtoContract]
    public sealed class OnlineEventData
    {
        [ProtoMember(1)]
        public string? id { get; set; }

        [ProtoMember(2)]
        public int highestKnownRank { get; set; }

        [ProtoMember(3)]
        public List<CareerScoreDAO.StageChallenge>? challenges { get; set; }

        [ProtoMember(4)]
        public long startTimestamp { get; set; }

        [ProtoMember(5)]
        public long endTimestamp { get; set; }

        [ProtoMember(6)]
        public OnlineEventScore? highestScore { get; set; }

        [ProtoMember(7)]
        public string? highestKnownRankName { get; set; }

        [ProtoMember(10)]
        public int stageStats { get; set; }

        [ProtoMember(11)]
        public List<LikesData>? likes { get; set; }
    }

    /// <summary>A score in an event, with its stars.</summary>
    [ProtoContract]
    public sealed class OnlineEventScore
    {
        [ProtoMember(1)]
        public double score { get; set; }

        [ProtoMember(2)]
        public double score2 { get; set; }

        [ProtoMember(3)]
        public int stars { get; set; }
    }

    /// <summary>How often a stage was played, and what was spent on it.</summary>
    [ProtoContract]
    public sealed class StageStats
    {
        [ProtoMember(1)]
        public int timesPlayed { get; set; }

        [ProtoMember(2)]
        public int timesPlayedSinceScoreIncrease { get; set; }

        [ProtoMember(3)]
        public int totalCashSpent { get; set; }
    }
}
