using Corvella.Engine;

namespace Corvella.Telemetry;

/// <summary>
/// How the analytics behave in a developer's game. The address of the stream is in the file of services.
/// </summary>
public sealed class AWSFirehoseAnalyticsConfig
{
    /// <summary>Whether a developer's game sends its records. If not, it only logs them.</summary>
    public bool sendEventsInEditor;

    public static AWSFirehoseAnalyticsConfig instance =>
        Host.Current.Assets.Load<AWSFirehoseAnalyticsConfig>(nameof(AWSFirehoseAnalyticsConfig)) ?? new();
}
