using System.Reflection;
using ProtoBuf;

namespace ProtoModels.Wire;

/// <summary>A member of a message type, and which values it can have.</summary>
internal sealed class MessageMember
{
    private readonly Type type;
    private readonly long[] definedValues = [];
    private MessageShape? message;

    public MessageMember(PropertyInfo property)
    {
        Name = property.Name;
        IsList = property.PropertyType.IsGenericType;
        type = IsList ? property.PropertyType.GenericTypeArguments[0] : property.PropertyType;
        Kind = KindOf(type);
        if (Kind == MemberKind.Enumeration)
        {
            IEnumerable<int> values = Enum.GetValuesAsUnderlyingType(type).Cast<int>();
            definedValues = [.. values.Select(static value => (long)value)];
        }
    }

    public string Name { get; }
    public bool IsList { get; }
    public MemberKind Kind { get; }

    /// <summary>
    /// The shape of the member's message. It is created at its first use, since most files contain few of the possible
    /// messages.
    /// </summary>
    public MessageShape Message => message ??= MessageShape.Of(type);

    public WireType WireType =>
        Kind switch
        {
            MemberKind.Float => WireType.Fixed32,
            MemberKind.Double => WireType.Fixed64,
            MemberKind.Text or MemberKind.Message => WireType.String,
            _ => WireType.Varint,
        };

    public bool IsPackable => IsList && WireType != WireType.String;

    public void CheckNumber(ulong value)
    {
        // A negative number can be written with 32 or with 64 bits.
        bool has32Bits = value <= uint.MaxValue;
        bool isInt32With64Bits = (long)value == (int)value;
        bool fitsInt32 = has32Bits || isInt32With64Bits;
        if (Kind == MemberKind.Int32 && !fitsInt32)
        {
            throw new ProtoException($"{(long)value} is too large");
        }

        if (Kind == MemberKind.Flag && value > 1)
        {
            throw new ProtoException($"{value} is neither true nor false");
        }

        if (Kind == MemberKind.Enumeration && Array.IndexOf(definedValues, (long)value) < 0)
        {
            throw new ProtoException($"{(long)value} is no value of {type.Name}");
        }
    }

    private static MemberKind KindOf(Type type) =>
        type.IsEnum
            ? MemberKind.Enumeration
            : Type.GetTypeCode(type) switch
            {
                TypeCode.Int32 => MemberKind.Int32,
                TypeCode.Int64 => MemberKind.Int64,
                TypeCode.Boolean => MemberKind.Flag,
                TypeCode.Single => MemberKind.Float,
                TypeCode.Double => MemberKind.Double,
                TypeCode.String => MemberKind.Text,
                _ => MemberKind.Message,
            };
}
