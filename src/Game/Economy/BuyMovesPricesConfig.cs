using System.Text.Json.Serialization;
using Corvella.Engine;
using VxMatch3;

namespace Corvella.Economy;

/// <summary>The offers of more moves for a player who has no moves left.</summary>
public sealed partial class BuyMovesPricesConfig : IJsonOnDeserialized
{
    public static BuyMovesPricesConfig? instance =>
        Host.Current.Assets.Load<BuyMovesPricesConfig>("BuyMovesPricesConfig");

    public List<OfferConfig> offers { get; set; } = [];

    /// <summary>Returns an offer by its index. After the last offer, always returns the last one.</summary>
    public OfferConfig GetOffer(int index) => offers[Math.Clamp(index, 0, offers.Count - 1)];

    /// <summary>
    /// Returns the next offer in a stage. It depends on how often the player has bought moves on all boards of the
    /// stage.
    /// </summary>
    public OfferConfig GetOffer(GameScreen.StageState stageState)
    {
        int timesBought = stageState.gameProgressList.Sum(static board => board.game.timesBoughtMoves);
        return GetOffer(timesBought);
    }

    void IJsonOnDeserialized.OnDeserialized() =>
        DataRule.Require(offers is { Count: > 0 }, "there must be at least one offer.");
}
