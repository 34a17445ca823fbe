using ProtoBuf;

namespace ProtoModels;

/// <summary>One stage of a career group.</summary>
[ProtoContract]
public sealed class CareerGroupStageDAO
{
    [ProtoMember(1)]
    public int timesPlayed { get; set; }

    [ProtoMember(2)]
    public int stars { get; set; }
}
