using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>A command that travels with the state of a game.</summary>
[ProtoContract]
public sealed class GameStateCommand
{
    [ProtoMember(1)]
    public int commandType { get; set; }

    [ProtoMember(2)]
    public string? id { get; set; }

    [ProtoMember(3)]
    public bool isExecuted { get; set; }
}
