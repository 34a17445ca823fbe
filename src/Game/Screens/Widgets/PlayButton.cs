using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace Corvella.Screens;

/// <summary>Gives a developer some coins, despite its name. Does nothing for players.</summary>
public sealed class PlayButton : Component
{
    public VxMath.FloatRange coins { get; init; }

    public void OnClick()
    {
        if (ConfigBase.instance.debug)
        {
            int amount = (int)Host.Current.Random.Range(coins.min, coins.max);
            VxPlayerSettings.instance.walletManager.AddCurrency(CurrencyType.coins, amount);
        }
    }
}
