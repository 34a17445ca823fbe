using System.Text.Json.Serialization;
using Corvella.Engine;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Economy;

/// <summary>What more moves cost when a level is about to be lost: the first offer, the second, and so on.</summary>
public sealed class BuyMovesPricesConfig : IJsonOnDeserialized
{
    public static BuyMovesPricesConfig? instance =>
        Host.Current.Assets.Load<BuyMovesPricesConfig>("BuyMovesPricesConfig");

    public List<OfferConfig> offers { get; set; } = [];

    /// <summary>Past the end the last offer stands for ever.</summary>
    public OfferConfig GetOffer(int index) => offers[Math.Clamp(index, 0, offers.Count - 1)];

    /// <summary>Counts what was bought on all boards of the stage.</summary>
    public OfferConfig GetOffer(GameScreen.StageState stageState) =>
        GetOffer(stageState.gameProgressList.Sum(static board => board.game.timesBoughtMoves));

    void IJsonOnDeserialized.OnDeserialized() =>
        DataRule.Require(offers is { Count: > 0 }, "there must be at least one offer.");

    /// <summary>Moves for a price, sometimes with powerups.</summary>
    public sealed class OfferConfig : IJsonOnDeserialized
    {
        public int movesCount { get; set; }

        public SingleCurrencyPrice price { get; set; } = new();

        public List<PowerupDefinition> powerups { get; set; } = [];

        void IJsonOnDeserialized.OnDeserialized()
        {
            DataRule.Require(movesCount > 0, "an offer must bring at least one move.");
            DataRule.Require(price is { cost: > 0 }, "an offer must cost something.");
        }

        /// <summary>Powerups that are placed on the board with the moves.</summary>
        public sealed class PowerupDefinition : IJsonOnDeserialized
        {
            public ChipType powerupType { get; set; }

            public int count { get; set; } = 1;

            void IJsonOnDeserialized.OnDeserialized()
            {
                DataRule.Require(
                    powerupType
                        is ChipType.Bomb
                            or ChipType.HorizontalRocket
                            or ChipType.VerticalRocket
                            or ChipType.DiscoBall
                            or ChipType.SeekingMissle,
                    $"{powerupType} is no powerup."
                );
                DataRule.Require(count > 0, "the count must be at least 1.");
            }
        }
    }
}
