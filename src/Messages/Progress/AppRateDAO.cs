using ProtoBuf;

namespace ProtoModels;

/// <summary>When and how often the player was asked to rate the game, and the result.</summary>
[ProtoContract]
public sealed class AppRateDAO
{
    [ProtoMember(1)]
    public long timestampWhenAskedForRate { get; set; }

    [ProtoMember(2)]
    public int playerGamesSinceLastRate { get; set; }

    [ProtoMember(3)]
    public int timesRateShown { get; set; }

    [ProtoMember(4)]
    public bool isUserEnjoying { get; set; }

    [ProtoMember(5)]
    public bool userRatedApp { get; set; }

    /// <summary>The number of all passed stages when the player was last asked, in spite of the name.</summary>
    [ProtoMember(6)]
    public int stagesPassedSinceLastRate { get; set; }

    [ProtoMember(7)]
    public int multiplayerGamesSinceLastRate { get; set; }

    [ProtoMember(8)]
    public bool userDoesNotLikeApp { get; set; }
}
