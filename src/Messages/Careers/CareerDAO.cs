using ProtoBuf;

namespace ProtoModels;

/// <summary>A career as a list of groups.</summary>
[ProtoContract]
public sealed class CareerDAO
{
    [ProtoMember(1)]
    public List<CareerGroupDAO>? groups { get; set; }
}
