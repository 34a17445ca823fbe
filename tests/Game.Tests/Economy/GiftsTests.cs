using Corvella.Economy;
using Corvella.Engine;
using Corvella.Game.Tests.Screens;
using Corvella.Persistence;
using VxMatch3;
using Gift = Corvella.Screens.GiftBoxScreen.Gift;

namespace Corvella.Game.Tests.Economy;

/// <summary>When gifts are due, and what they give.</summary>
public sealed class GiftsTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public GiftsTests() => TestStages.PutIn(host, TestLevels.Plain(), count: 30);

    private static GiftsDefinitionDB Gifts => GiftsDefinitionDB.instance!;

    private static Match3StagesDB Stages => Match3StagesDB.instance!;

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_gift_of_stars_gives_stars()
    {
        WalletManager wallet = VxPlayerSettings.instance.walletManager;
        long before = wallet.CurrencyCount(CurrencyType.diamonds);
        Gift.CreateStars(3).ConsumeGift();
        Assert.Equal(before + 3, wallet.CurrencyCount(CurrencyType.diamonds));
    }

    [Fact]
    public void Every_booster_and_hammer_has_been_given_before_stage_15()
    {
        Gifts.GiftsTillStage(14).ForEach(gift => gift.gifts.ConsumeGift());
        Assert.All(Enum.GetValues<BoosterType>(), type => Assert.True(PlayerInventory.instance.OwnedCount(type) > 0));
        Assert.All(Enum.GetValues<PowerupType>(), type => Assert.True(PlayerInventory.instance.OwnedCount(type) > 0));
    }

    [Theory]
    [InlineData(3, 0, 5, 0.6f)]
    [InlineData(5, 5, 15, 0f)]
    [InlineData(29, 5, 15, 1f)]
    [InlineData(2, 15, 25, 0f)]
    [InlineData(29, 25, null, null)]
    public void Gifts_fall_due_one_after_another_and_show_the_progress_towards_the_next(
        int passed,
        int given,
        int? dueAt,
        float? progress
    )
    {
        PutGiftsAfter(0, 5, 10, 10);
        Stages.stagesPassed = passed;
        Gifts.ClaimGift(given);
        Gifts.gifts[0].ClaimGifts(); // Claiming an earlier gift again changes nothing.
        Assert.Equal((dueAt, progress), (Gifts.currentGift?.totalStagesPassedToGive, Gifts.currentGift?.progress));
    }

    [Fact]
    public void Gifts_up_to_a_stage_are_summed_by_kind()
    {
        PutGiftsAfter(5, 10, 10);
        Assert.Equal(
            new GiftsDefinitionDB.CombinedGifts(
                bombCount: 4,
                discoCount: 0,
                rocketCount: 0,
                hammerCount: 0,
                powerHammerCount: 6,
                coinsCount: 200
            ),
            Gifts.GetCombinedGiftsTillStage(24)
        );
    }

    [Theory]
    [InlineData(7, -1, 0)]
    [InlineData(9, -1, 0)]
    [InlineData(10, -1, 1)]
    [InlineData(20, -1, 3)]
    [InlineData(20, 18, 2)]
    [InlineData(20, 20, 0)]
    public void The_boosters_for_a_win_streak_depend_on_the_wins_since_a_stage_was_tried_twice(
        int passed,
        int triedTwice,
        int tier
    )
    {
        Gifts.buildupBooster.minStageBeforeEnabled = 8; // The first win that counts is at index 9.
        Stages.stagesPassed = passed;
        Stages.stages.ElementAtOrDefault(triedTwice)?.model.timesPlayed = 2;
        Assert.Equal(tier, Gifts.buildupBooster.currentBoosterLevel);
    }

    [Fact]
    public void After_the_last_daily_gift_the_same_gift_comes_again()
    {
        for (int day = 0; day < 10; day++)
        {
            Assert.Equal(Math.Min(day, 6), Gifts.dailyGifts.currentDailyGift!.index);
            Gifts.dailyGifts.OnClaimedDailyCoins();
        }

        Assert.True(Gifts.dailyGifts.IsSelected(6));
    }

    /// <summary>Defines gifts. Each is due the given number of passed stages after the gift before it.</summary>
    private void PutGiftsAfter(params int[] stages)
    {
        GiftsDefinitionDB gifts = new();
        foreach (int count in stages)
        {
            List<Gift> contents =
            [
                Gift.CreateCoins(100),
                Gift.CreateStars(1),
                Gift.CreateBooster(BoosterType.BombBooster, 2),
                Gift.CreatePowerup(PowerupType.PowerHammer, 3),
            ];
            gifts.gifts.Add(new() { stagesPassedToGive = count, gifts = { gifts = contents } });
        }

        host.Assets.Put(nameof(GiftsDefinitionDB), gifts);
    }
}
