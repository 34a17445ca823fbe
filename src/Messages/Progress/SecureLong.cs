using ProtoBuf;
using ProtoModels.Wire;

namespace ProtoModels;

/// <summary>
/// A protected copy of a 64-bit amount, which shows whether the amount in the record was changed from outside the game.
/// </summary>
[ProtoContract(Serializer = typeof(SecureNumberSerializer))]
public sealed class SecureLong : SecureNumber
{
    /// <summary>The amount; null if there is none, or if it doesn't match its masked copy.</summary>
    public long? Value
    {
        get => Guarded;
        init => Guarded = value;
    }
}
