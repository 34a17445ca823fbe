using System.Text.Json.Serialization;
using Corvella.Engine;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Economy;

/// <content>The offers to buy more moves.</content>
public sealed partial class BuyMovesPricesConfig
{
    /// <summary>An offer of moves, sometimes with powerups.</summary>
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
