using ProtoBuf;

namespace ProtoModels.Wire;

/// <summary>
/// Refuses bytes that don't fit their message type, and names the wrong field. The library names no field, and accepts
/// undefined values of enumerations and flags other than 0 and 1.
/// </summary>
internal static class MessageCheck
{
    /// <summary>
    /// Checks the bytes of a message. Returns whether one of its lists has a single number right before a packed run,
    /// which the library can't read.
    /// </summary>
    public static bool Check(ReadOnlySpan<byte> bytes, MessageShape shape)
    {
        bool isMixed = false;
        int lastSingleField = 0;
        WireReader reader = new(bytes);
        MessageMember? member = null;
        try
        {
            while (reader.Next())
            {
                member = shape.Member(reader.Field);
                if (member == null)
                {
                    reader.Skip();
                }
                else if (member.IsPackable && reader.WireType == WireType.String)
                {
                    isMixed |= lastSingleField == reader.Field;
                    CheckPackedRun(reader.ReadBlock(), member);
                }
                else
                {
                    isMixed |= CheckValue(ref reader, member);
                }

                lastSingleField = reader.WireType == WireType.String ? 0 : reader.Field;
                member = null;
            }
        }
        catch (ProtoException error) when (error is not InvalidMessageException)
        {
            string field = member?.Name ?? (reader.Field == 0 ? "the first field" : $"field {reader.Field}");
            throw new InvalidMessageException($"{shape.Name}.{field}: {error.Message}", error);
        }

        return isMixed;
    }

    /// <summary>Checks a single value. Returns whether it is a message that contains such a mixed list.</summary>
    private static bool CheckValue(ref WireReader reader, MessageMember member)
    {
        if (!Fits(reader.WireType, member))
        {
            throw new ProtoException($"a value of wire type {reader.WireType} does not fit");
        }

        if (member.Kind == MemberKind.Message)
        {
            return Check(reader.ReadBlock(), member.Message);
        }

        if (reader.WireType == WireType.Varint)
        {
            member.CheckNumber(reader.ReadVarint());
        }
        else if (member.Kind == MemberKind.Float && reader.WireType == WireType.Fixed64)
        {
            CheckNarrowing(reader.ReadDouble());
        }
        else
        {
            reader.Skip();
        }

        return false;
    }

    private static void CheckNarrowing(double value)
    {
        if (double.IsFinite(value) && !float.IsFinite((float)value))
        {
            throw new ProtoException($"{value} is too large");
        }
    }

    private static bool Fits(WireType wireType, MessageMember member) =>
        wireType == member.WireType
        || (member.Kind == MemberKind.Float && wireType == WireType.Fixed64)
        || (member.Kind == MemberKind.Double && wireType == WireType.Fixed32);

    private static void CheckPackedRun(ReadOnlySpan<byte> run, MessageMember member)
    {
        if (member.WireType == WireType.Varint)
        {
            WireReader reader = new(run);
            while (reader.Position < run.Length)
            {
                member.CheckNumber(reader.ReadVarint());
            }
        }
        else if (run.Length % (member.WireType == WireType.Fixed64 ? 8 : 4) != 0)
        {
            throw new ProtoException("a packed run ends inside a value");
        }
    }
}
