using Corvella.Screens;
using VxMatch3;

namespace Corvella.Economy;

/// <content>
/// The game doesn't use these: gifts are never added up, each is opened when it is due (<see cref="currentGift"/>).
/// </content>
public sealed partial class GiftsDefinitionDB
{
    private readonly List<GiftDefinition> giftsToStage = [];

    /// <summary>Returns all gifts up to a stage, each time in the same list.</summary>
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

        int Sum(Func<GiftBoxScreen.Gift, bool> counts) =>
            definitions.SelectMany(static box => box.gifts.gifts).Where(counts).Sum(static gift => gift.amount);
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
