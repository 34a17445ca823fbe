using ProtoBuf;

namespace ProtoModels;

/// <summary>The leaderboards of a challenge after an uploaded score.</summary>
[ProtoContract]
public sealed class LeaderboardUpdateResponse : Extensible
{
    [ProtoMember(1)]
    public List<UserChallengeDetails.userchallengeleaderboard> leaderboards { get; } = [];

    [ProtoMember(2)]
    public int responseCode { get; set; }

    [ProtoMember(3)]
    public bool shouldUploadReplay { get; set; }
}
