using ProtoBuf;

#pragma warning disable CS8981 // the name is written in lower case by the backend

namespace ProtoModels;

/// <summary>The bare score of one player in a challenge.</summary>
[ProtoContract]
public sealed class userchallengeleaderboard : Extensible
{
    [ProtoMember(1)]
    public long player_id { get; set; }

    [ProtoMember(2)]
    public long score { get; set; }
}
