namespace ProtoModels.Wire;

/// <summary>What a member of a message holds, or each entry of it when it is a list.</summary>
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
