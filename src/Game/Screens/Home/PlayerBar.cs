using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace Corvella.Screens;

/// <summary>Lives, coins and stars at the top of a screen, as the player's record has them.</summary>
public sealed class PlayerBar : Component
{
    private const float SecondsBetweenLooks = 1;

    private readonly Label heart = new("", TextStyles.OnColor(50, Palette.DeepRed));
    private readonly Label lives = new("", TextStyles.OnCream(46));
    private readonly Label coins = new("", TextStyles.OnCream(46));
    private readonly Label stars = new("", TextStyles.OnCream(46));
    private float sinceLook;

    public static SceneObject Create()
    {
        PlayerBar bar = new();
        SceneObject hearts = Looks.Counter("ui/heart", bar.lives, UiBox.TopLeft(236, 76, right: 74, down: 46));
        Looks.Text(bar.heart, UiBox.Left(112, 112, right: -42)).SetParent(hearts);
        return Ui.Node(
            "Player",
            UiBox.Top(1080, 160),
            bar,
            hearts,
            Looks.Counter("ui/coin", bar.coins, UiBox.TopLeft(318, 76, right: 400, down: 46)),
            Looks.Counter("ui/star", bar.stars, UiBox.TopLeft(196, 76, right: 826, down: 46))
        );
    }

    public void Refresh()
    {
        WalletManager wallet = VxPlayerSettings.instance.walletManager;
        VxUtil.ChangeText(coins, VxFormat.FormatPrice(wallet.CurrencyCount(CurrencyType.coins), rem: false));
        VxUtil.ChangeText(stars, wallet.CurrencyCount(CurrencyType.diamonds));
        ShowLives(EnergyManager.instance);
        sinceLook = 0;
    }

    protected override void OnEnable() => Refresh();

    /// <summary>Lives come back by the clock.</summary>
    protected override void Update()
    {
        sinceLook += Host.Current.Clock.Delta;
        if (sinceLook >= SecondsBetweenLooks)
        {
            Refresh();
        }
    }

    private void ShowLives(EnergyManager energy)
    {
        VxUtil.ChangeText(heart, energy.isLimitedFreeEnergyActive ? "" : $"{energy.ownedPlayCoins}");
        VxUtil.ChangeText(
            lives,
            energy.isLimitedFreeEnergyActive ? VxFormat.FormatTimeSpan(energy.limitedEnergyTimespanLeft)
                : energy.isFullLives ? "Full"
                : VxFormat.FormatTimeSpan(TimeSpan.FromSeconds(energy.secToNextCoin))
        );
    }
}
