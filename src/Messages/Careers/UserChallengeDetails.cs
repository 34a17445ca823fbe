/*
 * Defines the contracts for a challenge made by a player. UserChallengeBody is the centre: it
 * holds the texts, addresses, counters and limits, and a list of leaderboard lines, each of which
 * may refer to a PlayerInfo. UserChallengeList, OnlineChallengesDAO and LeaderboardUpdateResponse
 * reuse these nested types, so a changed field number affects all of them. The outer class has no
 * fields of its own and serves as a scope.
 */
using System.ComponentModel;
using ProtoBuf;

#pragma warning disable CS8981 // the name is written in lower case by the backend

namespace ProtoModels;

/// <summary>Contains the types for the parts of a challenge that a player has made, but no data itself.</summary>
[ProtoContract]
public sealed class UserChallengeDetails : Extensible
{
    /// <summary>A player on the challenge's leaderboard.</summary>
    [ProtoContract]
    public sealed class PlayerInfo : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string player_name { get; set; } = "";

        [ProtoMember(2), DefaultValue("")]
        public string imageUrl { get; set; } = "";

        /// <summary>
        /// A whole number, while score2 is a float, so the two parts have different precision.
        /// </summary>
        [ProtoMember(3)]
        public long score1 { get; set; }

        [ProtoMember(4)]
        public float score2 { get; set; }

        [ProtoMember(6), DefaultValue("")]
        public string player_flag { get; set; } = "";
    }

    /// <summary>A challenge that a player has made, and how it is rated.</summary>
    [ProtoContract]
    public sealed class UserChallengeBody : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string app { get; set; } = "";

        [ProtoMember(2)]
        public long creator { get; set; }

        /// <summary>
        /// Stored beside difficulty_ratings_count and difficulty_rating_long, each under its own
        /// number; nothing here derives one from another.
        /// </summary>
        [ProtoMember(3)]
        public long difficulty_rating { get; set; }

        [ProtoMember(4)]
        public long likes { get; set; }

        [ProtoMember(5)]
        public long dislikes { get; set; }

        [ProtoMember(6)]
        public long download_count { get; set; }

        [ProtoMember(7), DefaultValue("")]
        public string title { get; set; } = "";

        [ProtoMember(8), DefaultValue("")]
        public string description { get; set; } = "";

        /// <summary>
        /// A bare number with no unit or time zone attached, and 0 when the field is absent.
        /// </summary>
        [ProtoMember(9)]
        public long created_date { get; set; }

        [ProtoMember(10), DefaultValue("")]
        public string challengefile_url { get; set; } = "";

        [ProtoMember(11), DefaultValue("")]
        public string screenshot_url { get; set; } = "";

        [ProtoMember(12), DefaultValue("")]
        public string verifyreplay { get; set; } = "";

        [ProtoMember(13), DefaultValue("")]
        public string verifylevel { get; set; } = "";

        /// <summary>
        /// Inside this class the name means the nested type below, not the top-level class with the
        /// same name, because C# looks in the enclosing type first.
        /// </summary>
        [ProtoMember(14)]
        public List<userchallengeleaderboard> leaderboards { get; } = [];

        [ProtoMember(15)]
        public long challenge_id { get; set; }

        [ProtoMember(16), DefaultValue("")]
        public string name { get; set; } = "";

        [ProtoMember(17), DefaultValue("")]
        public string stage_id { get; set; } = "";

        [ProtoMember(18), DefaultValue("")]
        public string creator_name { get; set; } = "";

        [ProtoMember(19), DefaultValue("")]
        public string creator_avatar_url { get; set; } = "";

        [ProtoMember(20), DefaultValue("")]
        public string creator_country { get; set; } = "";

        [ProtoMember(21)]
        public long status { get; set; }

        [ProtoMember(22), DefaultValue("")]
        public string image_format { get; set; } = "";

        [ProtoMember(23)]
        public long difficulty_ratings_count { get; set; }

        [ProtoMember(24)]
        public long difficulty_rating_long { get; set; }

        /// <summary>
        /// Only carried as data: adding to leaderboards does not check it. An absent limit reads as
        /// 0, as does max_challenge_score.
        /// </summary>
        [ProtoMember(25)]
        public int max_leaderboard_entries { get; set; }

        [ProtoMember(26)]
        public int max_challenge_score { get; set; }

        [ProtoMember(27), DefaultValue("")]
        public string version { get; set; } = "";

        [ProtoMember(28), DefaultValue("")]
        public string screenshot_url_shareable { get; set; } = "";
    }

    /// <summary>One line of the challenge's leaderboard.</summary>
    [ProtoContract]
    public sealed class userchallengeleaderboard : Extensible
    {
        /// <summary>
        /// Text here, but a long in the top-level userchallengeleaderboard. As score also differs,
        /// being a float here and a long there, the two types are not interchangeable on the wire.
        /// </summary>
        [ProtoMember(1), DefaultValue("")]
        public string player_id { get; set; } = "";

        [ProtoMember(2)]
        public float score { get; set; }

        /// <summary>
        /// Null when the line came without field 3, so a name or image cannot be taken for granted.
        /// </summary>
        [ProtoMember(3)]
        public PlayerInfo? playerinfo { get; set; }

        [ProtoMember(4), DefaultValue("")]
        public string replayFile { get; set; } = "";
    }
}
