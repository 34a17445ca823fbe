/*
 * Carries a start and an end as plain strings beside a whole-number length that is stored
 * separately and not worked out from them.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>When a promotion starts and ends.</summary>
[ProtoContract]
public sealed class TimerInfo : Extensible
{
    [ProtoMember(1), DefaultValue("")]
    public string startTime { get; set; } = "";

    [ProtoMember(2), DefaultValue("")]
    public string endTime { get; set; } = "";

    [ProtoMember(3)]
    public int durationHours { get; set; }
}
