using ProtoBuf;

namespace ProtoModels;

/// <summary>Progress of all achievements.</summary>
[ProtoContract]
public sealed class AchivementsDAO
{
    [ProtoMember(1)]
    public List<AchivementDAO>? achivements { get; set; }
}
