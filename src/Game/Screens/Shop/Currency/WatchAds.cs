using Corvella.Economy;
using Corvella.Engine;

namespace Corvella.Screens;

/// <summary>Asks for a rewarded ad and shows the counters anew. No screen has it, since there is no such ad.</summary>
public sealed class WatchAds : Component
{
    public required CurrencyPanel currencyPanel { get; init; }

    public void showAds() => AdSetting.instance?.ShowRewardedAd(coin: 0, OnUpdateLabel);

    public void OnUpdateLabel() => currencyPanel.SetLabels();
}
