using ProtoBuf;

namespace ProtoModels;

/// <summary>A career of seasons and tournaments.</summary>
[ProtoContract]
public sealed class TournamentCareerDAO
{
    [ProtoMember(1)]
    public List<GenericEventStats>? genericTournamentStats { get; set; }

    [ProtoMember(2)]
    public List<NamedEventPerformance>? namedTournamentPerformances { get; set; }

    [ProtoMember(3)]
    public ActiveSeasonInterval? activeSeasonInterval { get; set; }

    /// <summary>The part of a season that is running.</summary>
    [ProtoContract]
    public sealed class ActiveSeasonInterval
    {
        [ProtoMember(1)]
        public int seasonId { get; set; }

        [ProtoMember(2)]
        public int seasonIntervalId { get; set; }

        [ProtoMember(3)]
        public List<ActiveEvent>? currentEvents { get; set; }

        /// <summary>An event in this part of the season, and the player's progress in it.</summary>
        [ProtoContract]
        public sealed class ActiveEvent
        {
            [ProtoMember(1)]
            public NamedEventPerformance? eventInfo { get; set; }

            [ProtoMember(2)]
            public bool isStarted { get; set; }

            [ProtoMember(3)]
            public bool isFinished { get; set; }

            [ProtoMember(4)]
            public int stageIndex { get; set; }
        }
    }

    /// <summary>The wins and losses in one event.</summary>
    [ProtoContract]
    public sealed class GenericEventStats
    {
        [ProtoMember(1)]
        public int eventId { get; set; }

        [ProtoMember(2)]
        public int timesPlayed { get; set; }

        [ProtoMember(3)]
        public int numberOfWins { get; set; }

        [ProtoMember(4)]
        public int numberOfLosses { get; set; }
    }

    /// <summary>The score in one named event.</summary>
    [ProtoContract]
    public sealed class NamedEventPerformance
    {
        [ProtoMember(1)]
        public int namedEventId { get; set; }

        [ProtoMember(2)]
        public int score { get; set; }
    }
}
