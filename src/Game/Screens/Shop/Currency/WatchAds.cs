using Corvella.Economy;
using Corvella.Engine;

namespace Corvella.Screens;

/// <summary>Shows an ad that pays coins, then updates the counters. Unused: the game has no ads.</summary>
public sealed class WatchAds : Component
{
    public required CurrencyPanel currencyPanel { get; init; }

    public void showAds() => AdSetting.instance?.ShowRewardedAd(coin: 0, OnUpdateLabel);

    public void OnUpdateLabel() => currencyPanel.SetLabels();
}
