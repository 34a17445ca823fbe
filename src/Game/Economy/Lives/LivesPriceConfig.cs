using System.Text.Json.Serialization;
using Corvella.Engine;
using Corvella.Persistence;

namespace Corvella.Economy;

/// <summary>The price of a life, if the player doesn't wait for it.</summary>
public sealed class LivesPriceConfig : IJsonOnDeserialized
{
    public static LivesPriceConfig? instance => Host.Current.Assets.Load<LivesPriceConfig>(nameof(LivesPriceConfig));

    /// <summary>The prices for certain stages. If a stage has several entries, the first one counts.</summary>
    public List<PriceConfig> priceConfigs { get; set; } = [];

    public PriceConfig defaultConfig { get; set; } = new();

    public PriceConfig GetPriceForLevelOrDefault(int levelIndex) =>
        priceConfigs.Find(config => config.levelIndex == levelIndex) ?? defaultConfig;

    void IJsonOnDeserialized.OnDeserialized() =>
        DataRule.Require(defaultConfig is { pricePerLife.cost: > 0 }, "\"defaultConfig\" must give a life's price.");

    /// <summary>The price of a life at one stage.</summary>
    public sealed class PriceConfig : IJsonOnDeserialized
    {
        public SingleCurrencyPrice pricePerLife { get; set; } = new();

        /// <summary>The index of the stage, from 0.</summary>
        public int levelIndex { get; set; }

        public SingleCurrencyPrice GetPriceForLives(int lives) => new(lives * pricePerLife.cost, pricePerLife.currency);

        void IJsonOnDeserialized.OnDeserialized()
        {
            DataRule.Require(pricePerLife is { cost: > 0 and <= 1_000_000 }, "a life must cost from 1 to 1000000.");
            DataRule.Require(levelIndex >= 0, "stages are counted from 0.");
        }
    }
}
