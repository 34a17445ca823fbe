using ProtoBuf;

namespace ProtoModels;

/// <summary>A training that runs, cools down or is on display.</summary>
[ProtoContract]
public sealed class ActiveTraining
{
    [ProtoMember(1)]
    public int id { get; set; }

    [ProtoMember(2)]
    public long startTime { get; set; }
}
