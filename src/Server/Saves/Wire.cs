using ProtoModels;

namespace Corvella.Server;

/// <summary>Encodes and decodes messages.</summary>
public static class Wire
{
    private static ProtoSerializer Serializer => ProtoSerializer.Instance;

    public static byte[] Encode(object message)
    {
        using MemoryStream bytes = new();
        Serializer.Serialize(Serializer.GetKeyImpl(message.GetType()), message, bytes);
        return bytes.ToArray();
    }

    public static T Decode<T>(ReadOnlyMemory<byte> bytes) =>
        (T)Serializer.Deserialize(Serializer.GetKeyImpl(typeof(T)), null, bytes)!;
}
