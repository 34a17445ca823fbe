using ProtoBuf;

namespace ProtoModels.Wire;

/// <summary>
/// Refuses bytes that don't fit their message type, and names the wrong field. The library names no field, and accepts
/// undefined enumeration values and flags other than 0 and 1.
/// </summary>
internal static class MessageCheck
{
    /// <summary>
    /// Checks the bytes of a message. Returns whether it has a mixed list: a packed run after a single number. The
    /// library can't read such a list.
    /// </summary>
    public static bool Check(ReadOnlySpan<byte> bytes, MessageShape shape)
    {
        bool hasMixedList = false;

        // The field of the last value if it was a single number, otherwise 0.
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
                    bool followsSingleNumber = reader.Field == lastSingleField;
                    hasMixedList |= followsSingleNumber;
                    CheckPackedRun(reader.ReadBlock(), member);
                }
                else
                {
                    hasMixedList |= CheckValue(ref reader, member);
                }

                bool isSingleNumber = reader.WireType != WireType.String;
                lastSingleField = isSingleNumber ? reader.Field : 0;
                member = null;
            }
        }
        catch (ProtoException error) when (error is not InvalidMessageException)
        {
            // If Next fails, the reader is still at the field before.
            string unknownField = reader.Field == 0 ? "the first field" : $"field {reader.Field}";
            string field = member?.Name ?? unknownField;
            throw new InvalidMessageException($"{shape.Name}.{field}: {error.Message}", error);
        }

        return hasMixedList;
    }

    /// <summary>Checks a single value. Returns whether the value is a message with a list that can't be read.</summary>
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
            CheckFitsFloat(reader.ReadDouble());
        }
        else
        {
            reader.Skip();
        }

        return false;
    }

    private static void CheckFitsFloat(double value)
    {
        bool isTooLarge = double.IsFinite(value) && float.IsInfinity((float)value);
        if (isTooLarge)
        {
            throw new ProtoException($"{value} is too large");
        }
    }

    /// <summary>Whether the library can read the value. It converts between float and double.</summary>
    private static bool Fits(WireType wireType, MessageMember member) =>
        wireType == member.WireType
        || (member.Kind == MemberKind.Float && wireType == WireType.Fixed64)
        || (member.Kind == MemberKind.Double && wireType == WireType.Fixed32);

    private static void CheckPackedRun(ReadOnlySpan<byte> run, MessageMember member)
    {
        int fixedLength = member.WireType == WireType.Fixed64 ? 8 : 4;
        if (member.WireType == WireType.Varint)
        {
            WireReader reader = new(run);
            while (reader.Position < run.Length)
            {
                member.CheckNumber(reader.ReadVarint());
            }
        }
        else if (run.Length % fixedLength != 0)
        {
            throw new ProtoException("a packed run ends inside a value");
        }
    }
}
