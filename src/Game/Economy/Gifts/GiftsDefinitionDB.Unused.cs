using Corvella.Screens;
using VxMatch3;

namespace Corvella.Economy;

/// <content>Adds up the contents of several gifts. The game doesn't use this.</content>
public sealed partial class GiftsDefinitionDB
{
    private readonly List<GiftDefinition> giftsToStage = [];

    /// <summary>Returns all gifts up to a stage. The next call changes the returned list.</summary>
    public List<GiftDefinition> GiftsTillStage(int stageIndex)
    {
        giftsToStage.Clear();
        giftsToStage.AddRange(gifts.Where(gift => gift.totalStagesPassedToGive <= stageIndex));
        return giftsToStage;
    }

    public CombinedGifts GetCombinedGiftsTillStage(int stageIndex) => GetCombinedGifts(GiftsTillStage(stageIndex));

    public CombinedGifts GetCombinedGifts(List<GiftDefinition> definitions)
    {
        return new CombinedGifts(
            Boosters(BoosterType.BombBooster),
            Boosters(BoosterType.DiscoBooster),
            Boosters(BoosterType.VerticalRocketBooster),
            Powerups(PowerupType.Hammer),
            Powerups(PowerupType.PowerHammer),
            Sum(static gift => gift.giftType == GiftBoxScreen.GiftType.Coins)
        );

        int Boosters(BoosterType type) =>
            Sum(gift => gift.giftType == GiftBoxScreen.GiftType.Booster && gift.boosterType == type);

        int Powerups(PowerupType type) =>
            Sum(gift => gift.giftType == GiftBoxScreen.GiftType.Powerup && gift.powerupType == type);

        int Sum(Func<GiftBoxScreen.Gift, bool> isCounted)
        {
            IEnumerable<GiftBoxScreen.Gift> allGifts = definitions.SelectMany(static box => box.gifts.gifts);
            return allGifts.Where(isCounted).Sum(static gift => gift.amount);
        }
    }

    /// <summary>The contents of several gifts, added up.</summary>
    public readonly record struct CombinedGifts(
        int bombCount,
        int discoCount,
        int rocketCount,
        int hammerCount,
        int powerHammerCount,
        int coinsCount
    );
}
