using ProtoBuf;

namespace ProtoModels;

/// <summary>Progress of all achievements reached during games.</summary>
[ProtoContract]
public sealed class GameplayAchievementsDAO
{
    [ProtoMember(1)]
    public List<GameplayAchievementDAO>? achievements { get; set; }
}
