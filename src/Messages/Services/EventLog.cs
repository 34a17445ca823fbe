using ProtoBuf;

namespace ProtoModels;

/// <summary>The analytics records that are not delivered yet, and the count of sessions.</summary>
[ProtoContract]
public sealed class EventLog
{
    [ProtoMember(1)]
    public List<Event>? events { get; set; }

    /// <summary>The number of analytics sessions since the game was installed.</summary>
    [ProtoMember(2)]
    public int sessionNum { get; set; }

    /// <summary>One queued analytics record.</summary>
    [ProtoContract]
    public sealed class Event
    {
        [ProtoMember(1)]
        public long time { get; set; }

        [ProtoMember(2)]
        public string? dataJSON { get; set; }
    }
}
