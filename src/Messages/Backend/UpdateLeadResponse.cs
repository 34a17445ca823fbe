/*
 * Holds the reply to a score upload: a response code, two lists of leaderboard entries and a flag
 * about the replay. Each LeaderboardUpdate joins a leaderboard name with one Ranking and one
 * Prize, both optional. Prize and Ranking are nested here and are separate types from those in
 * Lead.Leaderboard, so a change to one pair does not reach the other.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels;

/// <summary>The player's ranks on the leaderboards after a score was uploaded.</summary>
[ProtoContract]
public sealed class UpdateLeadResponse : Extensible
{
    /// <summary>
    /// Reads as 0 when the field is absent, so 0 alone does not show that the server sent a code.
    /// </summary>
    [ProtoMember(1)]
    public int responseCode { get; set; }

    [ProtoMember(2)]
    public List<LeaderboardUpdate> updatedLeaderboards { get; } = [];

    /// <summary>
    /// Has the same entry type as updatedLeaderboards but its own number, so the two lists stay
    /// apart on the wire.
    /// </summary>
    [ProtoMember(3)]
    public List<LeaderboardUpdate> lastPlaces { get; } = [];

    [ProtoMember(4)]
    public bool shouldUploadReplay { get; set; }

    /// <summary>The player's new rank on one leaderboard, and the leaderboard's prizes.</summary>
    [ProtoContract]
    public sealed class LeaderboardUpdate : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string name { get; set; } = "";

        /// <summary>
        /// Null when the entry has no field 2; winnings can be null independently of it.
        /// </summary>
        [ProtoMember(2)]
        public Ranking? player { get; set; }

        [ProtoMember(3)]
        public Prize? winnings { get; set; }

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

            /// <summary>
            /// The range is two plain numbers, and nothing here checks that min_rank is not above
            /// max_rank.
            /// </summary>
            [ProtoMember(5)]
            public int min_rank { get; set; }

            [ProtoMember(6)]
            public int max_rank { get; set; }

            /// <summary>
            /// Each bound has its own type text, so read min_rank together with this one and
            /// max_rank together with max_rank_value_type.
            /// </summary>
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

            /// <summary>
            /// The score members are all text and have separate numbers: score1 is 5, score2 is 8
            /// and score is 9. None is computed from the others.
            /// </summary>
            [ProtoMember(5), DefaultValue("")]
            public string score1 { get; set; } = "";

            [ProtoMember(6)]
            public int leaderboardIndex { get; set; }

            [ProtoMember(7), DefaultValue("")]
            public string imageUrl { get; set; } = "";

            [ProtoMember(8), DefaultValue("")]
            public string score2 { get; set; } = "";

            [ProtoMember(9), DefaultValue("")]
            public string score { get; set; } = "";
        }
    }
}
