using ProtoBuf;

namespace ProtoModels;

/// <summary>How far a skill is trained.</summary>
[ProtoContract]
public sealed class SkillLevel
{
    [ProtoMember(1)]
    public SkillType type { get; set; }

    [ProtoMember(2)]
    public float level { get; set; }

    [ProtoMember(3)]
    public int skillTypeInt { get; set; }
}
