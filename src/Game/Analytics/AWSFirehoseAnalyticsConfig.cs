using Corvella.Engine;

namespace Corvella.Telemetry;

/// <summary>How the analytics behave in a developer's game. The stream itself is named by the file of services.</summary>
public sealed class AWSFirehoseAnalyticsConfig
{
    /// <summary>Off, a developer's records go to the log and no further.</summary>
    public bool sendEventsInEditor;

    public static AWSFirehoseAnalyticsConfig instance =>
        Host.Current.Assets.Load<AWSFirehoseAnalyticsConfig>(nameof(AWSFirehoseAnalyticsConfig)) ?? new();
}
