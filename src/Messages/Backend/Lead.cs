using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels;

/// <summary>The leaderboards of a competition.</summary>
[ProtoContract]
public sealed class Lead : Extensible
{
    [ProtoMember(1)]
    public int competitionIndex { get; set; }

    [ProtoMember(2)]
    public List<Leaderboard> leaderboards { get; } = [];

    [ProtoMember(3)]
    public long compEndTimestamp { get; set; }

    /// <summary>One leaderboard, with its prizes and the player's rank.</summary>
    [ProtoContract]
    public sealed class Leaderboard : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string name { get; set; } = "";

        [ProtoMember(2)]
        public List<Ranking> rankings { get; } = [];

        [ProtoMember(3)]
        public Ranking? player { get; set; }

        [ProtoMember(4)]
        public List<Prize> prizes { get; } = [];

        [ProtoMember(5)]
        public Prize? winnings { get; set; }

        [ProtoMember(6)]
        public int totalInLead { get; set; }

        /// <summary>The prizes for a range of ranks.</summary>
        [ProtoContract]
        public sealed class Prize : Extensible
        {
            [ProtoMember(1)]
            public int prize_rank { get; set; }

            [ProtoMember(2)]
            public int prize_cash { get; set; }

            [ProtoMember(3)]
            public int prize_coins { get; set; }

            [ProtoMember(4), DefaultValue("")]
            public string name { get; set; } = "";

            [ProtoMember(5)]
            public int min_rank { get; set; }

            [ProtoMember(6)]
            public int max_rank { get; set; }

            [ProtoMember(7), DefaultValue("")]
            public string min_rank_value_type { get; set; } = "";

            [ProtoMember(8), DefaultValue("")]
            public string max_rank_value_type { get; set; } = "";

            [ProtoMember(9)]
            public int prize_group_id { get; set; }

            [ProtoMember(10), DefaultValue("")]
            public string rewards { get; set; } = "";
        }

        /// <summary>One player's line on the leaderboard.</summary>
        [ProtoContract]
        public sealed class Ranking : Extensible
        {
            [ProtoMember(1), DefaultValue("")]
            public string name { get; set; } = "";

            [ProtoMember(2), DefaultValue("")]
            public string playerId { get; set; } = "";

            [ProtoMember(3), DefaultValue("")]
            public string stars { get; set; } = "";

            [ProtoMember(4), DefaultValue("")]
            public string country { get; set; } = "";

            [ProtoMember(5), DefaultValue("")]
            public string score { get; set; } = "";

            [ProtoMember(6)]
            public int leaderboardIndex { get; set; }

            [ProtoMember(7), DefaultValue("")]
            public string imageUrl { get; set; } = "";

            [ProtoMember(8), DefaultValue("")]
            public string score2 { get; set; } = "";

            [ProtoMember(9), DefaultValue("")]
            public string scoreComposit { get; set; } = "";

            [ProtoMember(10), DefaultValue("")]
            public string replayId { get; set; } = "";

            [ProtoMember(11), DefaultValue("")]
            public string replayLikes { get; set; } = "";

            [ProtoMember(20), DefaultValue("")]
            public string rank2 { get; set; } = "";
        }
    }

    /// <summary>A leaderboard that is divided into ranges of ranks.</summary>
    [ProtoContract]
    public sealed class SegmentedLeaderboard : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string name { get; set; } = "";

        [ProtoMember(2)]
        public int priority { get; set; }

        [ProtoMember(3)]
        public List<RankRange> rankRange { get; } = [];

        [ProtoMember(4)]
        public Leaderboard.Ranking? player { get; set; }

        [ProtoMember(5)]
        public Leaderboard.Prize? winnings { get; set; }

        [ProtoMember(6)]
        public int totalInLead { get; set; }

        /// <summary>A range of ranks, with its players and prizes.</summary>
        [ProtoContract]
        public sealed class RankRange : Extensible
        {
            [ProtoMember(1), DefaultValue("")]
            public string name { get; set; } = "";

            [ProtoMember(2)]
            public Leaderboard.Prize? prizes { get; set; }

            [ProtoMember(3)]
            public List<Leaderboard.Ranking> players { get; } = [];

            /// <summary>The prizes for the range.</summary>
            [ProtoContract]
            public sealed class Prizes : Extensible
            {
                [ProtoMember(1)]
                public int gets_coins { get; set; }

                [ProtoMember(2)]
                public int gest_cash { get; set; }
            }
        }
    }
}
