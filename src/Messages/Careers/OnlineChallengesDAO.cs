/*
 * Stores the player's own progress per challenge, along with an optional copy of the challenge's
 * description as a UserChallengeBody. StageData is not Extensible, so input fields with undeclared
 * numbers, such as 2 or 9, are skipped and are gone after the next save.
 */
using ProtoBuf;

namespace ProtoModels;

/// <summary>Progress in challenges that other players made.</summary>
[ProtoContract]
public sealed class OnlineChallengesDAO
{
    [ProtoMember(1)]
    public List<StageData>? challenges { get; set; }

    /// <summary>The player's progress in one challenge.</summary>
    [ProtoContract]
    public sealed class StageData
    {
        [ProtoMember(1)]
        public string? challengeId { get; set; }

        [ProtoMember(3)]
        public int stars { get; set; }

        [ProtoMember(4)]
        public long firstPlayedTimestamp { get; set; }

        [ProtoMember(5)]
        public int points { get; set; }

        [ProtoMember(6)]
        public float secondsPlayed { get; set; }

        /// <summary>
        /// Read it only when isBestPositionSet is true, since an unset position also reads as 0.
        /// </summary>
        [ProtoMember(7)]
        public int bestPosition { get; set; }

        [ProtoMember(8)]
        public bool isBestPositionSet { get; set; }

        /// <summary>
        /// Shares its type with CareerScoreDAO, so a change to StageStats alters both formats.
        /// </summary>
        [ProtoMember(10)]
        public CareerScoreDAO.StageStats? stats { get; set; }

        [ProtoMember(11)]
        public UserChallengeDetails.UserChallengeBody? serverChallenge { get; set; }

        [ProtoMember(12)]
        public long lastPlayedTimestamp { get; set; }

        [ProtoMember(13)]
        public bool isLiked { get; set; }

        [ProtoMember(14)]
        public bool isRated { get; set; }

        /// <summary>
        /// An absent rating reads as 0, so isRated is what tells a rating of 0 from none.
        /// </summary>
        [ProtoMember(15)]
        public int rating { get; set; }

        [ProtoMember(16)]
        public bool isDownloadIncrementSent { get; set; }
    }
}
