using ProtoBuf;

namespace ProtoModels;

/// <summary>A career as a plain list of stages.</summary>
[ProtoContract]
public sealed class CarrerDAO
{
    [ProtoMember(1)]
    public List<CarrerStageDAO>? stages { get; set; }

    [ProtoMember(2)]
    public int flag { get; set; }

    [ProtoMember(3)]
    public string? name { get; set; }
}
