using Corvella.Economy;
using Corvella.Persistence;

namespace Corvella.Game.Tests.Economy;

/// <summary>The price of a refill of lives.</summary>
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
}
