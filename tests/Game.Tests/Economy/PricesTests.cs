using Corvella.Economy;
using Corvella.Engine;
using Corvella.Persistence;

namespace Corvella.Game.Tests.Economy;

/// <summary>What lives and more moves cost, and whether the packs of the shop pay for them.</summary>
public sealed class PricesTests
{
    [Theory]
    [InlineData(4, 60, CurrencyType.diamonds)]
    [InlineData(5, 180, CurrencyType.coins)]
    public void A_refill_of_lives_costs_what_the_first_price_for_its_stage_says(
        int stage,
        int cost,
        CurrencyType currency
    )
    {
        LivesPriceConfig prices = new()
        {
            defaultConfig = { pricePerLife = new(60, CurrencyType.coins) },
            priceConfigs =
            [
                new() { levelIndex = 4, pricePerLife = new(20, CurrencyType.diamonds) },
                new() { levelIndex = 4, pricePerLife = new(30, CurrencyType.coins) },
            ],
        };
        SingleCurrencyPrice price = prices.GetPriceForLevelOrDefault(stage).GetPriceForLives(3);
        Assert.Equal((cost, currency), (price.cost, price.currency));
    }

    [Fact]
    public void The_smallest_pack_pays_for_all_lives_and_every_larger_one_for_more_moves()
    {
        using HeadlessHost host = new();
        int lives = LivesPriceConfig
            .instance!.defaultConfig.GetPriceForLives(EnergyControlConfig.instance.totalCoin)
            .cost;
        int moves = BuyMovesPricesConfig.instance!.GetOffer(0).price.cost;
        int[] coins =
        [
            .. OffersDB
                .instance!.products.Where(static product => product.active)
                .Select(static product => IAPManager.ContentOf(product.productID)[0].price.cost)
                .Order(),
        ];

        Assert.InRange(coins[0], lives, int.MaxValue);
        Assert.InRange(coins[1], moves, int.MaxValue);
    }
}
