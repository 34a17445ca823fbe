/*
 * Carries players and, nested in each, one entry per leaderboard position. The lists have no
 * setter: protobuf-net adds what it reads to the existing instance, and calling code fills them
 * with Add. They start empty, so a reader can loop over them without a null check.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels;

/// <summary>Players with their ranks on the leaderboards, in both the request and the reply.</summary>
[ProtoContract]
public sealed class PlayerPositions : Extensible
{
    [ProtoMember(1)]
    public List<PlayerPosition> players { get; } = [];

    /// <summary>One player, with the ranks on all leaderboards.</summary>
    [ProtoContract]
    public sealed class PlayerPosition : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string name { get; set; } = "";

        [ProtoMember(2), DefaultValue("")]
        public string playerId { get; set; } = "";

        /// <summary>
        /// Text, like score, so parse it before comparing by size: as text, "10" sorts before "9".
        /// </summary>
        [ProtoMember(3), DefaultValue("")]
        public string stars { get; set; } = "";

        [ProtoMember(4), DefaultValue("")]
        public string country { get; set; } = "";

        [ProtoMember(5), DefaultValue("")]
        public string imageUrl { get; set; } = "";

        [ProtoMember(6), DefaultValue("")]
        public string score { get; set; } = "";

        [ProtoMember(7)]
        public List<LeadPosition> leadPositions { get; } = [];

        /// <summary>The player's rank on one leaderboard.</summary>
        [ProtoContract]
        public sealed class LeadPosition : Extensible
        {
            [ProtoMember(1), DefaultValue("")]
            public string leadName { get; set; } = "";

            /// <summary>
            /// The Prize of Lead.Leaderboard, not the one nested in UpdateLeadResponse; null when
            /// field 2 is absent.
            /// </summary>
            [ProtoMember(2)]
            public Lead.Leaderboard.Prize? prize { get; set; }

            [ProtoMember(4)]
            public int leaderboardIndex { get; set; }

            [ProtoMember(5)]
            public int totalInLead { get; set; }
        }
    }
}
