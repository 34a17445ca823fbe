using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Economy;

/// <summary>Shows a banner ad on platforms that have an ad network.</summary>
public sealed partial class AdSetting : InstanceComponentBase<AdSetting>
{
    private IAd? bannerView;

    public static AdSetting? instance => Instance;

    /// <summary>Null if the platform has no ad network.</summary>
    public IAdNetwork? network { get; init; }

    public bool UseBanner { get; init; }

    public string bannerAdUnitId { get; init; } = "";

    private static Log Log => Host.Current.Log;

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

    /// <summary>Called after each win. Does nothing, because the game shows only banners.</summary>
    public void ShowInterstitialAd() { }

    protected override void OnWake() => Object.Name = nameof(AdSetting) + "Instance";

    protected override void Start()
    {
        network?.Initialize();
        if (UseBanner)
        {
            RequestBannerAd();
        }
    }
}
