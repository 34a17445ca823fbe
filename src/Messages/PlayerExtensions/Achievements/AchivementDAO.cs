using ProtoBuf;

namespace ProtoModels;

/// <summary>Progress of one achievement.</summary>
[ProtoContract]
public sealed class AchivementDAO
{
    [ProtoMember(1)]
    public int numStepsCompleted { get; set; }

    [ProtoMember(2)]
    public int numStepsReported { get; set; }

    [ProtoMember(3)]
    public string? name { get; set; }

    [ProtoMember(4)]
    public int numStepsSync { get; set; }

    [ProtoMember(5)]
    public int numTimesCompleted { get; set; }
}
