using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace Corvella.Screens;

/// <summary>Shows the player's coins, in groups of three digits, whenever it appears.</summary>
public sealed class CurrencyCountLabel : Component
{
    public required Label coinsLabel { get; init; }

    public static SceneObject Create(UiBox box)
    {
        Label amount = new("", TextStyles.OnCream(46));
        SceneObject counter = Looks.Counter("ui/coin", amount, box);
        counter.Add(new CurrencyCountLabel { coinsLabel = amount });
        return counter;
    }

    public void Refresh()
    {
        long coins = VxPlayerSettings.instance.walletManager.CurrencyCount(CurrencyType.coins);
        coinsLabel.Text = VxFormat.FormatPrice(coins);
    }

    protected override void OnEnable()
    {
        Refresh();
        IAPManager.instance?.BelongingsChanged += Refresh;
    }

    protected override void OnDisable() => IAPManager.instance?.BelongingsChanged -= Refresh;
}
