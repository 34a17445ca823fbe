using ProtoBuf;

namespace ProtoModels;

/// <summary>The launch record of the analytics; none of its members is stored.</summary>
[ProtoContract]
public sealed class AnalyticsDAO
{
    public int version { get; set; }
    public int sessionNum { get; set; }
    public long lastTimeWhenExited { get; set; }
}
