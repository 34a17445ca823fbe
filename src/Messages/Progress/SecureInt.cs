using ProtoBuf;
using ProtoModels.Wire;

namespace ProtoModels;

/// <summary>A second copy of a 32-bit amount, by which a changed record shows.</summary>
[ProtoContract(Serializer = typeof(SecureNumberSerializer))]
public sealed class SecureInt : SecureNumber
{
    /// <summary>The amount; null when none was kept or the copy doesn't fit together.</summary>
    public int? Value
    {
        get => (int?)Guarded;
        init => Guarded = value;
    }
}
