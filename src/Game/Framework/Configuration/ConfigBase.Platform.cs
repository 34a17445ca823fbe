using Corvella.Engine;

namespace Corvella.Framework;

/// <content>
/// Settings for the store that distributes the game, and for its servers. The game uses only
/// <see cref="inAppProvider"/> and <see cref="isFakePlayerIdOn"/>.
/// </content>
public sealed partial class ConfigBase
{
    /// <summary>The stores that sell inside a game.</summary>
    public enum InAppProvider
    {
        GooglePlayServices = 0,
        AmazonInApp = 1,
    }

    public InAppProvider inAppProvider { get; set; }

    /// <summary>Whether a developer plays as the player <see cref="playerId"/> without signing in.</summary>
    public bool fakePlayerId { get; set; }

    public string? playerId { get; set; }

    public string? appNameOverrideForPrint { get; set; }

    public string? matchServerApp { get; set; }

    public bool returnSameMatchServerAppNameWhenDebug { get; set; }

    public string? proVersionPackage { get; set; }

    public bool isProVersion { get; set; }

    /// <summary>The only scene in which progress is synced. If null, progress is synced in all scenes.</summary>
    public string? menuSceneName { get; set; }

    public string? suggestionUrl { get; set; }

    public string? bugReportUrl { get; set; }

    public string? amazonAppKey { get; set; }

    public bool VxOfficialUserEnabled_ { get; set; }

    public bool isFakePlayerIdOn => Host.Current.IsForDeveloper && fakePlayerId && !string.IsNullOrEmpty(playerId);

    public string? printAppName => string.IsNullOrEmpty(appNameOverrideForPrint) ? appName : appNameOverrideForPrint;

    public string? platformRateProvider => rateProvider;

    public bool shouldShowAmazonAds => !string.IsNullOrEmpty(amazonAppKey);

    public bool isProVersionEnabled => isProVersion;

    public bool isProVersionAvailable => proVersionPackage is not null;

    public bool VxOfficialUserEnabled => VxOfficialUserEnabled_ && Host.Current.IsForDeveloper;
}
