using Corvella.Engine;

namespace Corvella.Telemetry;

/// <summary>The settings of analytics for developers.</summary>
public sealed class AWSFirehoseAnalyticsConfig
{
    /// <summary>Whether a developer's game sends its records. If false, the records are only logged.</summary>
    public bool sendEventsInEditor;

    public static AWSFirehoseAnalyticsConfig instance =>
        Host.Current.Assets.Load<AWSFirehoseAnalyticsConfig>(nameof(AWSFirehoseAnalyticsConfig)) ?? new();
}
