using ProtoBuf;

namespace ProtoModels;

[ProtoContract]
public sealed class SecureInt
{
    [ProtoMember(1)]
    public int value { get; set; }
}

[ProtoContract]
public sealed class SecureLong
{
    [ProtoMember(1)]
    public long value { get; set; }
}
