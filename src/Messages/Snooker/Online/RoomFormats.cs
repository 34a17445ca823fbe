using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>Which match format each version of the game plays.</summary>
[ProtoContract]
public sealed class RoomFormats
{
    [ProtoMember(1)]
    public int defaultFormat { get; set; }

    [ProtoMember(2)]
    public List<RoomFormatRange>? ranges { get; set; }

    /// <summary>The format for a range of versions.</summary>
    [ProtoContract]
    public sealed class RoomFormatRange
    {
        [ProtoMember(1)]
        public int minVersion { get; set; }

        [ProtoMember(2)]
        public int maxVersion { get; set; }

        [ProtoMember(3)]
        public int format { get; set; }
    }
}
