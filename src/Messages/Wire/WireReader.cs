using System.Buffers.Binary;
using ProtoBuf;

namespace ProtoModels.Wire;

/// <summary>
/// Reads encoded fields one after another, without creating objects. Every length is checked before it is used.
/// </summary>
internal ref struct WireReader(ReadOnlySpan<byte> bytes)
{
    private const int MaxGroupDepth = 100;

    private readonly ReadOnlySpan<byte> bytes = bytes;

    public int Position { get; private set; }
    public int Field { get; private set; }
    public WireType WireType { get; private set; }

    /// <summary>Moves to the next field. Returns false at the end.</summary>
    public bool Next()
    {
        if (Position == bytes.Length)
        {
            return false;
        }

        // The last three bits of a tag are the wire type, and the others the field's number.
        ulong tag = ReadVarint();
        ulong field = tag >> 3;
        if (tag > uint.MaxValue || field == 0)
        {
            throw new ProtoException("a field has no valid number");
        }

        Field = (int)field;
        WireType = (WireType)(tag & 7);
        return true;
    }

    /// <summary>Reads a number with 7 bits in each byte. The eighth bit is set if another byte follows.</summary>
    public ulong ReadVarint()
    {
        // The tenth byte has only the last bit.
        const int ShiftOfTenthByte = 63;
        ulong value = 0;
        for (int shift = 0; shift <= ShiftOfTenthByte; shift += 7)
        {
            if (Position == bytes.Length)
            {
                throw new ProtoException("the bytes end inside a number");
            }

            byte next = bytes[Position++];
            bool isTooLong = shift == ShiftOfTenthByte && next > 1;
            if (isTooLong)
            {
                break;
            }

            value |= (ulong)(next & 0x7f) << shift;
            bool isLast = next < 0x80;
            if (isLast)
            {
                return value;
            }
        }

        throw new ProtoException("a number is longer than 64 bits");
    }

    /// <summary>Reads a length, and returns as many bytes.</summary>
    public ReadOnlySpan<byte> ReadBlock()
    {
        ulong length = ReadVarint();
        if (length > (ulong)(bytes.Length - Position))
        {
            throw new ProtoException("a length reaches beyond the end");
        }

        return Take((int)length);
    }

    public double ReadDouble() => BinaryPrimitives.ReadDoubleLittleEndian(Take(8));

    /// <summary>Skips the value of the current field.</summary>
    public void Skip()
    {
        if (WireType == WireType.StartGroup)
        {
            SkipGroup();
        }
        else
        {
            SkipValue();
        }
    }

    private void SkipValue()
    {
        switch (WireType)
        {
            case WireType.Varint:
                ReadVarint();
                break;
            case WireType.Fixed64:
                Take(8);
                break;
            case WireType.String:
                ReadBlock();
                break;
            case WireType.Fixed32:
                Take(4);
                break;
            default:
                throw new ProtoException($"field {Field} has an unknown wire type");
        }
    }

    /// <summary>Skips a group with all groups in it. Uses a loop, since a recursion could fill the stack.</summary>
    private void SkipGroup()
    {
        Span<int> openGroups = stackalloc int[MaxGroupDepth];
        int depth = 0;
        openGroups[depth++] = Field;
        while (depth > 0)
        {
            if (!Next())
            {
                throw new ProtoException("the bytes end inside a group");
            }

            if (WireType == WireType.StartGroup)
            {
                if (depth == MaxGroupDepth)
                {
                    throw new ProtoException("groups are nested too deep");
                }

                openGroups[depth++] = Field;
            }
            else if (WireType != WireType.EndGroup)
            {
                SkipValue();
            }
            else
            {
                depth--;
                if (openGroups[depth] != Field)
                {
                    throw new ProtoException("a group ends with another number than it began with");
                }
            }
        }
    }

    private ReadOnlySpan<byte> Take(int count)
    {
        if (count > bytes.Length - Position)
        {
            throw new ProtoException("the bytes end inside a value");
        }

        ReadOnlySpan<byte> taken = bytes.Slice(Position, count);
        Position += count;
        return taken;
    }
}
