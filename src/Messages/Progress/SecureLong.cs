using ProtoBuf;
using ProtoModels.Wire;

namespace ProtoModels;

/// <summary>A second copy of a 64-bit amount, by which a changed record shows.</summary>
[ProtoContract(Serializer = typeof(SecureNumberSerializer))]
public sealed class SecureLong : SecureNumber
{
    /// <summary>The amount; null when none was kept or the copy doesn't fit together.</summary>
    public long? Value
    {
        get => Guarded;
        init => Guarded = value;
    }
}
