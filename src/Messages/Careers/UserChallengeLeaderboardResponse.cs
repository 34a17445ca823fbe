/*
 * Returns score lines without player details, together with a response code.
 */
using ProtoBuf;

namespace ProtoModels;

/// <summary>The bare scores of a challenge.</summary>
[ProtoContract]
public sealed class UserChallengeLeaderboardResponse : Extensible
{
    /// <summary>
    /// Resolves to the top-level type, whose player_id and score are both long, not to the one
    /// nested in UserChallengeDetails.
    /// </summary>
    [ProtoMember(1)]
    public List<userchallengeleaderboard> leaderboards { get; } = [];

    [ProtoMember(2)]
    public int responseCode { get; set; }
}
