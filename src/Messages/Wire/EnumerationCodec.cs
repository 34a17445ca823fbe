using ProtoBuf;

namespace ProtoModels.Wire;

/// <summary>Encodes a single value of an enumeration. It is always in field 1, even if it is 0.</summary>
internal static class EnumerationCodec
{
    public static void Write(Stream destination, Type type, object value)
    {
        if (!Enum.IsDefined(type, value))
        {
            throw new InvalidMessageException($"{(int)value} is no value of {type.Name}");
        }

        destination.WriteByte(1 << 3 | (int)WireType.Varint);
        destination.WriteByte((byte)(int)value);
    }

    public static object Read(ReadOnlySpan<byte> source, Type type)
    {
        ulong value = 0UL;
        WireReader reader = new(source);
        while (reader.Next())
        {
            if (reader.Field == 1 && reader.WireType == WireType.Varint)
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
