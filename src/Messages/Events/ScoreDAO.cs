using ProtoBuf;

namespace ProtoModels;

/// <summary>Medals won in one kind of tournament.</summary>
[ProtoContract]
public sealed class ScoreDAO
{
    [ProtoMember(1)]
    public int tournamentType { get; set; }

    [ProtoMember(2)]
    public int gold { get; set; }

    [ProtoMember(3)]
    public int silver { get; set; }

    [ProtoMember(4)]
    public int bronze { get; set; }
}
