using System.Buffers;
using ProtoBuf;

namespace ProtoModels.Wire;

/// <summary>
/// Converts packed runs of numbers to single numbers. The library reads both forms, but fails if a packed run follows a
/// single number of the same list.
/// </summary>
internal static class PackedRuns
{
    public static byte[] Unpack(ReadOnlySpan<byte> bytes, MessageShape shape)
    {
        ArrayBufferWriter<byte> unpacked = new(bytes.Length * 2);
        WireReader reader = new(bytes);
        while (true)
        {
            int start = reader.Position;
            if (!reader.Next())
            {
                return unpacked.WrittenSpan.ToArray();
            }

            MessageMember? member = shape.Member(reader.Field);
            if (member?.Kind == MemberKind.Message)
            {
                WriteTag(unpacked, reader.Field, WireType.String);
                byte[] content = Unpack(reader.ReadBlock(), member.Message);
                WriteVarint(unpacked, (ulong)content.Length);
                unpacked.Write(content);
            }
            else if (member is { IsPackable: true } && reader.WireType == WireType.String)
            {
                WriteSingleNumbers(unpacked, reader.Field, member, reader.ReadBlock());
            }
            else
            {
                reader.Skip();
                unpacked.Write(bytes[start..reader.Position]);
            }
        }
    }

    private static void WriteSingleNumbers(
        ArrayBufferWriter<byte> target,
        int field,
        MessageMember member,
        ReadOnlySpan<byte> run
    )
    {
        while (run.Length > 0)
        {
            int length = member.WireType switch
            {
                WireType.Fixed64 => 8,
                WireType.Fixed32 => 4,
                // A varint ends with its first byte below 0x80.
                _ => run.IndexOfAnyInRange((byte)0, (byte)0x7f) + 1,
            };
            WriteTag(target, field, member.WireType);
            target.Write(run[..length]);
            run = run[length..];
        }
    }

    private static void WriteTag(ArrayBufferWriter<byte> target, int field, WireType wireType) =>
        WriteVarint(target, ((ulong)(uint)field << 3) | (uint)wireType);

    private static void WriteVarint(ArrayBufferWriter<byte> target, ulong value)
    {
        Span<byte> encoded = stackalloc byte[10];
        int length = 0;
        for (; value >= 0x80; value >>= 7)
        {
            encoded[length++] = (byte)(value | 0x80);
        }

        encoded[length++] = (byte)value;
        target.Write(encoded[..length]);
    }
}
