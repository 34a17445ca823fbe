using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>How far a shot may stray from its aim.</summary>
[ProtoContract]
public sealed class SpreadDefinition : Extensible
{
    [ProtoMember(1)]
    public bool useInTopView { get; set; }

    [ProtoMember(2)]
    public bool useInBottomView { get; set; }

    [ProtoMember(3)]
    public LengthSpreadRange? spreadRange { get; set; }

    [ProtoMember(4)]
    public bool useTopSpreadRange { get; set; }

    [ProtoMember(5)]
    public LengthSpreadRange? topSpreadRange { get; set; }

    [ProtoContract]
    public sealed class FloatRange : Extensible
    {
        [ProtoMember(1)]
        public float min { get; set; }

        [ProtoMember(2)]
        public float max { get; set; }
    }

    /// <summary>The spread for a range of lengths.</summary>
    [ProtoContract]
    public sealed class LengthSpreadRange : Extensible
    {
        [ProtoMember(1)]
        public SpreadRangePoint? min { get; set; }

        [ProtoMember(2)]
        public SpreadRangePoint? max { get; set; }

        [ProtoMember(3)]
        public int spreadType { get; set; }

        [ProtoMember(4)]
        public FloatRange? lengthRange { get; set; }
    }

    [ProtoContract]
    public sealed class RangedPoint : Extensible
    {
        [ProtoMember(1)]
        public FloatRange? value { get; set; }

        [ProtoMember(2)]
        public FloatRange? range { get; set; }
    }

    /// <summary>The spread at one point, and how solid it is drawn.</summary>
    [ProtoContract]
    public sealed class SpreadRangePoint : Extensible
    {
        [ProtoMember(1)]
        public RangedPoint? spread { get; set; }

        [ProtoMember(2)]
        public RangedPoint? alphaTop { get; set; }

        [ProtoMember(3)]
        public RangedPoint? alphaBottom { get; set; }
    }
}
