using ProtoBuf;

namespace ProtoModels;

/// <summary>Medals won in all kinds of tournaments.</summary>
[ProtoContract]
public sealed class TournamentScoreDAO
{
    [ProtoMember(1)]
    public List<ScoreDAO>? participants { get; set; }
}
