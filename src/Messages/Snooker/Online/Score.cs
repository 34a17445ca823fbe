using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The points and breaks of one player.</summary>
[ProtoContract]
public sealed class Score
{
    [ProtoMember(1)]
    public int points { get; set; }

    [ProtoMember(2)]
    public List<PlayerBreak>? playerBreaks { get; set; }

    [ProtoMember(3)]
    public int playerServerId { get; set; }
}
