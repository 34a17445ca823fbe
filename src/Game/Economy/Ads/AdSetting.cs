using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Economy;

/// <summary>The game's only contact with an ad network: a banner where one is wanted. No other ad is ever shown.</summary>
public sealed class AdSetting : InstanceComponentBase<AdSetting>
{
    private IAd? bannerView;

    public static AdSetting? instance => Instance;

    /// <summary>Null where the platform has none.</summary>
    public IAdNetwork? network { get; init; }

    public bool UseBanner { get; init; }

    public string bannerAdUnitId { get; init; } = "";

    private static Log Log => Host.Current.Log;

    public static void RegisterInterstitialAdEvents(IAd ad) => LogEventsOf(ad, "Interstitial");

    public static void RegisterRewardedAdEvents(IAd ad) => LogEventsOf(ad, "Rewarded");

    public void RequestBannerAd()
    {
        bannerView?.Destroy();
        bannerView = network?.CreateBanner(bannerAdUnitId);
        if (bannerView is null)
        {
            return;
        }

        bannerView.Load();
        bannerView.Loaded += static () => Log.Info("Banner Ad Loaded");
        bannerView.LoadFailed += static error => Log.Error($"Banner Ad Failed To Load: {error}");
        bannerView.Paid += static (value, _) => Log.Info($"Ad Paid: {value}");
        bannerView.Clicked += static () => Log.Info("Ad Clicked");
        bannerView.ImpressionRecorded += static () => Log.Info("Ad Impression Recorded");
        bannerView.FullScreenContentOpened += static () => Log.Info("Ad Full Screen Content Opened");
        bannerView.FullScreenContentClosed += static () => Log.Info("Ad Full Screen Content Closed");
    }

    public void DestroyAd()
    {
        if (bannerView is not null)
        {
            Log.Info("Destroying banner view.");
            bannerView.Destroy();
            bannerView = null;
        }
    }

    public void LoadInterstitialAd() { }

    public void LoadRewardedAd() { }

    public void ShowInterstitialAd() { }

    /// <summary>Reports success without an ad, so nothing of worth may hang on it.</summary>
    public void ShowRewardedAd(int coin, Action? OnSuccess) => OnSuccess?.Invoke();

    protected override void OnWake() => Object.Name = nameof(AdSetting) + "Instance";

    protected override void Start()
    {
        network?.Initialize();
        if (UseBanner)
        {
            RequestBannerAd();
        }
    }

    private static void LogEventsOf(IAd ad, string kind)
    {
        ad.Paid += (value, currency) => Log.Info($"{kind} ad paid {value} {currency}");
        ad.Clicked += () => Log.Info($"{kind} ad was clicked.");
        ad.ImpressionRecorded += () => Log.Info($"{kind} ad recorded an impression.");
        ad.FullScreenContentOpened += () => Log.Info($"{kind} ad full screen content opened.");
        ad.FullScreenContentClosed += () => Log.Info($"{kind} ad full screen content closed.");
        ad.FullScreenContentFailed += error =>
            Log.Error($"{kind} ad failed to open full screen content with error: {error}");
    }
}
