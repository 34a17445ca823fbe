using Corvella.Engine;

namespace Corvella.Economy;

/// <content>Methods that the game doesn't use.</content>
public sealed partial class AdSetting
{
    public static void RegisterInterstitialAdEvents(IAd ad) => LogEventsOf(ad, "Interstitial");

    public static void RegisterRewardedAdEvents(IAd ad) => LogEventsOf(ad, "Rewarded");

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

    /// <summary>Reports success without showing an ad. Never give the player anything of value for this.</summary>
    public void ShowRewardedAd(int coin, Action? OnSuccess) => OnSuccess?.Invoke();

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
