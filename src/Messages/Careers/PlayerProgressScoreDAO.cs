using ProtoBuf;

namespace ProtoModels;

/// <summary>Games played and won, and the highest break.</summary>
[ProtoContract]
public sealed class PlayerProgressScoreDAO
{
    [ProtoMember(1)]
    public int playedGames { get; set; }

    [ProtoMember(2)]
    public int wonGames { get; set; }

    [ProtoMember(3)]
    public int maxBreak { get; set; }
}
