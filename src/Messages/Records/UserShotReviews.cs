using ProtoBuf;

namespace ProtoModels;

/// <summary>Ratings that players gave to shots.</summary>
[ProtoContract]
public sealed class UserShotReviews
{
    [ProtoMember(1)]
    public List<UserShotReview>? shotReviews { get; set; }

    /// <summary>A shot, and how the player rated it.</summary>
    [ProtoContract]
    public sealed class UserShotReview
    {
        [ProtoMember(1)]
        public PlayerSkillDataDB.Shot? shot { get; set; }

        [ProtoMember(2)]
        public int userRating { get; set; }
    }
}
