using ProtoBuf;
using ProtoBuf.Serializers;

namespace ProtoModels.Wire;

/// <summary>
/// Writes an amount beside its masked twin. Reading takes anything: a record from elsewhere may guard its amounts in
/// another way, and must load all the same.
/// </summary>
public sealed class SecureNumberSerializer : ISerializer<SecureLong>, ISerializer<SecureInt>
{
    private const long Mask = 0x2b7e1516;

    SerializerFeatures ISerializer<SecureLong>.Features => Message;
    SerializerFeatures ISerializer<SecureInt>.Features => Message;

    private static SerializerFeatures Message => SerializerFeatures.CategoryMessage | SerializerFeatures.WireTypeString;

    SecureLong ISerializer<SecureLong>.Read(ref ProtoReader.State state, SecureLong value)
    {
        value ??= new SecureLong();
        value.Value = Read(ref state);
        return value;
    }

    SecureInt ISerializer<SecureInt>.Read(ref ProtoReader.State state, SecureInt value)
    {
        value ??= new SecureInt();
        value.Value = (int?)Read(ref state);
        return value;
    }

    void ISerializer<SecureLong>.Write(ref ProtoWriter.State state, SecureLong value) => Write(ref state, value.Value);

    void ISerializer<SecureInt>.Write(ref ProtoWriter.State state, SecureInt value) => Write(ref state, value.Value);

    private static long? Read(ref ProtoReader.State state)
    {
        long? amount = null;
        long? twin = null;
        while (state.ReadFieldHeader() is var field and > 0)
        {
            if (state.WireType != WireType.Varint || field > 2)
            {
                state.SkipField();
            }
            else if (field == 1)
            {
                amount = state.ReadInt64();
            }
            else
            {
                twin = state.ReadInt64();
            }
        }

        return amount != null && amount == (twin ^ Mask) ? amount : null;
    }

    private static void Write(ref ProtoWriter.State state, long? amount)
    {
        if (amount == null)
        {
            return;
        }

        state.WriteFieldHeader(1, WireType.Varint);
        state.WriteInt64(amount.Value);
        state.WriteFieldHeader(2, WireType.Varint);
        state.WriteInt64(amount.Value ^ Mask);
    }
}
