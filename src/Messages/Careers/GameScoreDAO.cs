using ProtoBuf;

namespace ProtoModels;

/// <summary>The score of a game between two players.</summary>
[ProtoContract]
public sealed class GameScoreDAO
{
    [ProtoMember(1)]
    public int player1Pts { get; set; }

    [ProtoMember(2)]
    public int player1Games { get; set; }

    [ProtoMember(3)]
    public int player2Pts { get; set; }

    [ProtoMember(4)]
    public int player2Games { get; set; }
}
