using ProtoBuf;
using ProtoBuf.Serializers;

namespace ProtoModels.Wire;

/// <summary>Reads a <see cref="SecureNumber"/> in any form, and writes it back unchanged.</summary>
public sealed class SecureNumberSerializer : ISerializer<SecureLong>, ISerializer<SecureInt>
{
    SerializerFeatures ISerializer<SecureLong>.Features => Message;
    SerializerFeatures ISerializer<SecureInt>.Features => Message;

    private static SerializerFeatures Message => SerializerFeatures.CategoryMessage | SerializerFeatures.WireTypeString;

    SecureLong ISerializer<SecureLong>.Read(ref ProtoReader.State state, SecureLong value) =>
        Read(ref state, value ?? new());

    SecureInt ISerializer<SecureInt>.Read(ref ProtoReader.State state, SecureInt value) =>
        Read(ref state, value ?? new());

    void ISerializer<SecureLong>.Write(ref ProtoWriter.State state, SecureLong value) =>
        state.AppendExtensionData(value);

    void ISerializer<SecureInt>.Write(ref ProtoWriter.State state, SecureInt value) => state.AppendExtensionData(value);

    private static T Read<T>(ref ProtoReader.State state, T number)
        where T : SecureNumber
    {
        while (state.ReadFieldHeader() > 0)
        {
            state.AppendExtensionData(number);
        }

        return number;
    }
}
