/*
 * Stores side quests as a list, each with an id and its stages. CareerScoreDAO embeds this
 * message, and the stages in turn reuse its StageStats and StageChallenge types, so changes to
 * those two affect side quests as well.
 */
using ProtoBuf;

namespace ProtoModels;

/// <summary>Progress in the side quests of a career.</summary>
[ProtoContract]
public sealed class SideQuestsDAO
{
    [ProtoMember(1)]
    public List<SideQuestData>? sideQuests { get; set; }

    /// <summary>The stages of one side quest.</summary>
    [ProtoContract]
    public sealed class SideQuestData
    {
        [ProtoMember(1)]
        public string? sideQuestId { get; set; }

        /// <summary>
        /// Null until assigned, and null again after loading if it was saved empty.
        /// </summary>
        [ProtoMember(2)]
        public List<StageData>? stages { get; set; }
    }

    /// <summary>The player's progress in one stage of a side quest.</summary>
    [ProtoContract]
    public sealed class StageData
    {
        /// <summary>
        /// This StageData is separate from the one in OnlineChallengesDAO: the numbers 1 and 3 to 6
        /// line up, but 13 is isBoxOpened here and isLiked there. Data of one must not be read as
        /// the other.
        /// </summary>
        [ProtoMember(1)]
        public string? stageId { get; set; }

        [ProtoMember(3)]
        public int stars { get; set; }

        [ProtoMember(4)]
        public long firstPlayedTimestamp { get; set; }

        [ProtoMember(5)]
        public int points { get; set; }

        [ProtoMember(6)]
        public float secondsPlayed { get; set; }

        [ProtoMember(10)]
        public CareerScoreDAO.StageStats? stats { get; set; }

        [ProtoMember(12)]
        public long lastPlayedTimestamp { get; set; }

        [ProtoMember(13)]
        public bool isBoxOpened { get; set; }

        [ProtoMember(14)]
        public List<CareerScoreDAO.StageChallenge>? challenges { get; set; }
    }
}
