using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>How likely a sponsor asks for a kind of task.</summary>
[ProtoContract]
public sealed class TaskProbability : Extensible
{
    [ProtoMember(1)]
    public float probability { get; set; }

    [ProtoMember(2)]
    public int typeInt { get; set; }
}
