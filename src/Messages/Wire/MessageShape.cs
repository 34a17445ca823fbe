using System.Collections.Concurrent;
using System.Reflection;
using ProtoBuf;

namespace ProtoModels.Wire;

/// <summary>The members of a message type by field number, for checking encoded bytes.</summary>
internal sealed class MessageShape
{
    private static readonly ConcurrentDictionary<Type, MessageShape> Shapes = new();

    private readonly MessageMember?[] members;

    private MessageShape(Type type)
    {
        // The name without the namespace, such as "Lead.Leaderboard".
        Name = type.FullName![(type.Namespace!.Length + 1)..].Replace('+', '.');
        SortedList<int, MessageMember> found = new();
        foreach (PropertyInfo property in type.GetProperties())
        {
            if (property.GetCustomAttribute<ProtoMemberAttribute>() is { } member)
            {
                found.Add(member.Tag, new MessageMember(property));
            }
        }

        int highestNumber = found.Keys.LastOrDefault();
        members = new MessageMember?[highestNumber + 1];
        foreach ((int number, MessageMember? member) in found)
        {
            members[number] = member;
        }
    }

    public string Name { get; }

    public static MessageShape Of(Type type) => Shapes.GetOrAdd(type, static type => new MessageShape(type));

    /// <summary>Returns the member with this field number, or null if the type has none.</summary>
    public MessageMember? Member(int number) => number < members.Length ? members[number] : null;
}
