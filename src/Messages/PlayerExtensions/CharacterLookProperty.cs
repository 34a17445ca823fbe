using ProtoBuf;

namespace ProtoModels;

/// <summary>One trait of the character's look.</summary>
[ProtoContract]
public sealed class CharacterLookProperty
{
    [ProtoMember(1)]
    public int type { get; set; }

    [ProtoMember(2)]
    public int activeIndex { get; set; }
}
