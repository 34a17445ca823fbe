using Corvella.Engine;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Economy;

/// <summary>What more moves cost when a level is about to be lost: the first offer, the second, and so on.</summary>
public sealed class BuyMovesPricesConfig
{
    public static BuyMovesPricesConfig? instance =>
        Host.Current.Assets.Load<BuyMovesPricesConfig>("BuyMovesPricesConfig");

    /// <summary>At least one.</summary>
    public List<OfferConfig> offers { get; set; } = [];

    /// <summary>Past the end the last offer stands for ever.</summary>
    public OfferConfig GetOffer(int index) => offers[Math.Clamp(index, 0, offers.Count - 1)];

    public OfferConfig GetOffer(GameScreen.StageState stageState)
    {
        int bought = 0;
        foreach (GameScreen.GameProgress board in stageState.gameProgressList)
        {
            bought += board.game.timesBoughtMoves;
        }

        return GetOffer(bought);
    }

    /// <summary>Moves for a price, sometimes with powerups.</summary>
    public sealed class OfferConfig
    {
        public int movesCount { get; set; }
        public SingleCurrencyPrice price { get; set; } = new();
        public List<PowerupDefinition> powerups { get; set; } = [];

        /// <summary>Powerups that are placed on the board with the moves.</summary>
        public sealed class PowerupDefinition
        {
            public ChipType powerupType { get; set; }
            public int count { get; set; } = 1;
        }
    }
}
