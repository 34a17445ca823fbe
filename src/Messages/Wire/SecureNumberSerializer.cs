using ProtoBuf;
using ProtoBuf.Serializers;

namespace ProtoModels.Wire;

/// <summary>Reads whatever form a guarded amount has, and writes it back.</summary>
public sealed class SecureNumberSerializer : ISerializer<SecureLong>, ISerializer<SecureInt>
{
    SerializerFeatures ISerializer<SecureLong>.Features => Message;
    SerializerFeatures ISerializer<SecureInt>.Features => Message;

    private static SerializerFeatures Message => SerializerFeatures.CategoryMessage | SerializerFeatures.WireTypeString;

    SecureLong ISerializer<SecureLong>.Read(ref ProtoReader.State state, SecureLong value) =>
        Read(ref state, value ?? new());

    SecureInt ISerializer<SecureInt>.Read(ref ProtoReader.State state, SecureInt value) =>
        Read(ref state, value ?? new());

    void ISerializer<SecureLong>.Write(ref ProtoWriter.State state, SecureLong value) => Write(ref state, value);

    void ISerializer<SecureInt>.Write(ref ProtoWriter.State state, SecureInt value) => Write(ref state, value);

    private static T Read<T>(ref ProtoReader.State state, T number)
        where T : SecureNumber
    {
        while (state.ReadFieldHeader() is var field and > 0)
        {
            switch (field, state.WireType)
            {
                case (1, WireType.Varint):
                    number.amount = state.ReadInt64();
                    break;
                case (2, WireType.Varint):
                    number.twin = state.ReadInt64();
                    break;
                default:
                    state.AppendExtensionData(number);
                    break;
            }
        }

        return number;
    }

    private static void Write(ref ProtoWriter.State state, SecureNumber number)
    {
        WriteIfSet(ref state, 1, number.amount);
        WriteIfSet(ref state, 2, number.twin);
        state.AppendExtensionData(number);
    }

    private static void WriteIfSet(ref ProtoWriter.State state, int field, long? value)
    {
        if (value is { } set)
        {
            state.WriteFieldHeader(field, WireType.Varint);
            state.WriteInt64(set);
        }
    }
}
