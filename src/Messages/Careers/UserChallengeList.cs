/*
 * Wraps challenge bodies in one message; the list starts empty, so no results means no entries.
 */
using ProtoBuf;

namespace ProtoModels;

/// <summary>Challenges that players made.</summary>
[ProtoContract]
public sealed class UserChallengeList : Extensible
{
    [ProtoMember(1)]
    public List<UserChallengeDetails.UserChallengeBody> challenges { get; } = [];
}
