using ProtoBuf;

namespace ProtoModels;

/// <summary>The variant of each A/B test of the older kind.</summary>
[ProtoContract]
public sealed class ABTestData
{
    [ProtoMember(1)]
    public List<TestData>? tests { get; set; }

    /// <summary>The variant that the player has in one test.</summary>
    [ProtoContract]
    public sealed class TestData
    {
        [ProtoMember(1)]
        public string? id { get; set; }

        [ProtoMember(2)]
        public int variantIndex { get; set; }
    }
}
