using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The commands of one turn.</summary>
[ProtoContract]
public sealed class GameStateCommands
{
    [ProtoMember(1)]
    public List<GameStateCommand>? commands { get; set; }
}
