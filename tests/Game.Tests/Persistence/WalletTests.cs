using Corvella.Engine;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Game.Tests.Persistence;

/// <summary>How the player's money is changed and saved.</summary>
public sealed class WalletTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private int saves;

    public void Dispose() => host.Dispose();

    public static TheoryData<CurrencyType, int, Action<WalletManager, CurrencyType>, int> Changes() =>
        new()
        {
            { CurrencyType.coins, 99_999_990, (wallet, type) => wallet.AddCurrency(type, 50), 100_000_000 },
            { CurrencyType.diamonds, 99_999, (wallet, type) => wallet.AddCurrency(type, 9), 100_000 },
            { CurrencyType.coins, 100, (wallet, type) => wallet.AddCurrency(type, int.MaxValue), 100_000_000 },
            { CurrencyType.vxdollars, 5, (wallet, type) => wallet.AddCurrency(type, -7), -2 },
            { CurrencyType.diamonds, 20, (wallet, type) => wallet.BuyItem(30, type), 0 },
            { CurrencyType.coins, 20, (wallet, type) => wallet.BuyItem(15, type), 5 },
            { CurrencyType.coins, 20, (wallet, type) => wallet.SetCurrency(type, 250_000_000), 100_000_000 },
            // A gain doesn't wipe out a debt. An amount above the limit is cut at the next gain.
            { CurrencyType.coins, -5, (wallet, type) => wallet.AddCurrency(type, 3), -2 },
            { CurrencyType.coins, 150_000_000, (wallet, type) => wallet.AddCurrency(type, 1), 100_000_000 },
            // An unknown currency counts as vxdollars, but can't be added.
            { (CurrencyType)3, 20, (wallet, type) => wallet.AddCurrency(type, 5), 20 },
            { (CurrencyType)3, 20, (wallet, type) => wallet.BuyItem(5, type), 15 },
        };

    [Theory]
    [MemberData(nameof(Changes))]
    public void A_change_of_money_keeps_to_its_limits_and_is_saved_once(
        CurrencyType type,
        int before,
        Action<WalletManager, CurrencyType> change,
        int after
    )
    {
        PlayerModel model = new()
        {
            coins = before,
            diamonds = before,
            vorlaneDollars = before,
        };
        WalletManager wallet = new(new PlayerModel(), () => saves++);
        wallet.ReloadModel(model);
        Assert.True(wallet.CanBuyItemWithPrice(before, type));
        Assert.False(wallet.CanBuyItemWithPrice(before + 1, type));
        change(wallet, type);
        Assert.Equal(after, wallet.CurrencyCount(type));
        Assert.Equal(1, saves);
    }
}
