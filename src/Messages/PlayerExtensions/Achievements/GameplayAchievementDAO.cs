using ProtoBuf;

namespace ProtoModels;

/// <summary>Progress of an achievement reached during a game.</summary>
[ProtoContract]
public sealed class GameplayAchievementDAO
{
    [ProtoMember(1)]
    public int scoreAchieved { get; set; }

    [ProtoMember(2)]
    public int stageReported { get; set; }

    [ProtoMember(3)]
    public string? name { get; set; }

    [ProtoMember(4)]
    public List<string>? items { get; set; }
}
