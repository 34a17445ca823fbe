using ProtoBuf;

namespace ProtoModels;

/// <summary>The player's cards, and which one is active.</summary>
[ProtoContract]
public sealed class PlayerCards
{
    [ProtoMember(1)]
    public int activeCardIndex { get; set; }

    [ProtoMember(2)]
    public List<PlayerCard>? cards { get; set; }

    /// <summary>One card, with its attributes.</summary>
    [ProtoContract]
    public sealed class PlayerCard
    {
        [ProtoMember(1)]
        public string? cardTemplateId { get; set; }

        [ProtoMember(2)]
        public string? cardId { get; set; }

        [ProtoMember(3)]
        public List<PlayerCardAttribute>? attributes { get; set; }
    }

    /// <summary>The level of one attribute of a card.</summary>
    [ProtoContract]
    public sealed class PlayerCardAttribute
    {
        [ProtoMember(1)]
        public int attributeType { get; set; }

        [ProtoMember(2)]
        public float level { get; set; }

        [ProtoMember(3)]
        public float experience { get; set; }
    }
}
