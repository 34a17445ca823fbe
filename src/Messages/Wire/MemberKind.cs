namespace ProtoModels.Wire;

/// <summary>The kind of value in a member of a message. In a list, all entries have this kind.</summary>
internal enum MemberKind
{
    Int32,
    Int64,
    Flag,
    Enumeration,
    Float,
    Double,
    Text,
    Message,
}
