using ProtoBuf;

namespace ProtoModels.Wire;

/// <summary>Encodes and decodes a value of an enumeration that isn't part of a message.</summary>
internal static class EnumerationCodec
{
    private const int Field = 1;

    public static void Write(Stream destination, Type type, object value)
    {
        if (!Enum.IsDefined(type, value))
        {
            throw new InvalidMessageException($"{(int)value} is no value of {type.Name}");
        }

        const byte Tag = (Field << 3) | (int)WireType.Varint;
        destination.WriteByte(Tag);

        // All values are below 128, so one byte is enough.
        destination.WriteByte((byte)(int)value);
    }

    public static object Read(ReadOnlySpan<byte> source, Type type)
    {
        ulong value = 0UL;
        WireReader reader = new(source);
        while (reader.Next())
        {
            if (reader.Field == Field && reader.WireType == WireType.Varint)
            {
                value = reader.ReadVarint();
            }
            else
            {
                reader.Skip();
            }
        }

        if (value > int.MaxValue || !Enum.IsDefined(type, (int)value))
        {
            throw new InvalidMessageException($"{(long)value} is no value of {type.Name}");
        }

        return Enum.ToObject(type, (int)value);
    }
}
