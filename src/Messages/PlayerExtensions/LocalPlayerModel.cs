using ProtoBuf;

namespace ProtoModels;

/// <summary>Two counters that stay on the device.</summary>
[ProtoContract]
public sealed class LocalPlayerModel
{
    [ProtoMember(1)]
    public int localIc { get; set; }

    [ProtoMember(2)]
    public int localIc2 { get; set; }
}
