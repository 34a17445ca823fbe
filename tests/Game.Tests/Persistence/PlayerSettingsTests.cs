using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;
using VxMatch3;

namespace Corvella.Game.Tests.Persistence;

/// <summary>The player's record: how it is created, updated, reset and reloaded.</summary>
public sealed class PlayerSettingsTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    private static int FirstCoins => ConfigBase.instance.initialCoins;

    private static PlayerModel Saved() => ProtoIO.LoadFromFile("player.bytes", out PlayerModel? saved) ? saved : new();

    [Fact]
    public void Resetting_the_player_restores_the_default_name_and_money_also_in_the_save()
    {
        VxPlayerSettings.instance.SetName("Mara");
        VxPlayerSettings.instance.walletManager.AddCurrency(CurrencyType.coins, 900);
        VxPlayerSettings.instance.ResetEverything();

        Assert.Equal("You", VxPlayerSettings.instance.GetName());
        Assert.Equal(FirstCoins, VxPlayerSettings.instance.walletManager.CurrencyCount(CurrencyType.coins));
        Assert.Equal(FirstCoins, SaveFiles.Load<PlayerModel>("player.bytes")!.coins);
    }

    [Fact]
    public void A_new_player_starts_with_a_little_money_that_is_saved()
    {
        long start = host.Clock.UtcNow.Ticks;
        VxPlayerSettings settings = VxPlayerSettings.instance;
        int stars = ConfigBase.instance.initialStars;
        Assert.Equal(FirstCoins, settings.walletManager.CurrencyCount(CurrencyType.coins));
        Assert.Equal(stars, settings.walletManager.CurrencyCount(CurrencyType.diamonds));
        Assert.Equal("You", settings.GetName());
        PlayerModel saved = Saved();
        Assert.Equal(
            (FirstCoins, stars, 3, 0.5f, 50f),
            (saved.coins, saved.diamonds, saved.version, saved.mood, saved.sfxVolume)
        );
        Assert.InRange(saved.creationTime, start, host.Clock.UtcNow.Ticks);
    }

    [Fact]
    public void An_old_player_record_gets_its_ambience_volume_from_the_effects_volume()
    {
        ProtoIO.SaveToFile(
            "player.bytes",
            new PlayerModel
            {
                version = 7, // A migrated record gets version 3, like a new one.
                sfxVolume = 20,
                ambientVolume = 80,
                coins = 9,
            }
        );
        PlayerModel model = VxPlayerSettings.instance.Model;
        Assert.Equal((20f, 3, 9), (model.ambientVolume, model.version, model.coins));
    }

    [Theory]
    [InlineData(5, 0, 50)]
    [InlineData(6, 0, 65)]
    [InlineData(0, 15, 15)]
    [InlineData(0, 16, 17)]
    [InlineData(0, 0, 0)]
    [InlineData(151, 151, 50 + 150 + 200 + 625 + 3000 + 35 + 15 + 20 + 75 + 400 + 5)]
    public void Earlier_multiplayer_games_count_as_experience(int wins, int losses, long experience) =>
        Assert.Equal(experience, VxPlayerSettings.GetExperienceToGive(wins, losses));

    [Fact]
    public void Purchases_are_known_by_their_receipt()
    {
        VxPlayerSettings settings = VxPlayerSettings.instance;
        settings.AddPurchase(null);
        settings.AddPurchase(new InAppPurchaseDAO { receipt = "" });
        settings.AddPurchase(new InAppPurchaseDAO { receipt = "token" });
        Assert.True(settings.IsPurchaseConsumed("token"));
        Assert.False(settings.IsPurchaseConsumed(""));
        Assert.Equal(2, Saved().purchases!.Count);
    }

    [Fact]
    public void A_settled_sync_conflict_reloads_every_save_even_if_one_fails()
    {
        VxPlayerSettings settings = VxPlayerSettings.instance;
        int reloads = 0;
        FileIOChanges.instance.OnChange(() => throw new InvalidOperationException("broken store"));
        FileIOChanges.OnDataChangedDelegate store = () => reloads++;
        FileIOChanges.instance.OnChange(store);
        FileIOChanges.instance.OnChange(store); // Registering it again has no effect.
        PlayerInventory inventory = PlayerInventory.instance;
        RateCallerSettings rating = RateCallerSettings.instance!;
        ProtoIO.SaveToFile("player.bytes", new PlayerModel { version = 9, coins = 777 });
        ProtoIO.SaveToFile(
            "playerInventory.bytes",
            new OwnedItemsDAO { ownedItems = [new() { name = "pwup_Hammer", count = 7 }] }
        );
        ProtoIO.SaveToFile(RateCallerSettings.RateFilename, new AppRateDAO { timesRateShown = 2 });

        VxNotificationCenter.instance!.Broadcast("SomethingElse");
        Assert.Equal(0, reloads);
        VxNotificationCenter.instance.Broadcast("MessageConflictResolved");
        Assert.Equal(1, reloads);
        Assert.Equal(777, settings.walletManager.CurrencyCount(CurrencyType.coins));
        Assert.Equal((7, 2), (inventory.OwnedCount(PowerupType.Hammer), rating.timesShown));
        Assert.Contains(host.Log.Recent, line => line.Text.Contains("broken store"));
    }

    [Fact]
    public void Changes_to_a_cloud_snapshot_that_is_only_viewed_are_never_saved()
    {
        VxPlayerSettings settings = VxPlayerSettings.instance;
        CloudSyncData snapshot = new()
        {
            files =
            {
                new() { key = "player.bytes", data = ProtoIO.SerializeToByte64(new PlayerModel { coins = 5 }) },
            },
        };
        VxPlayerSettings view = settings.CreateFromData(snapshot);
        view.walletManager.AddCurrency(CurrencyType.coins, 1);
        Assert.Equal(6, view.walletManager.CurrencyCount(CurrencyType.coins));
        Assert.Equal(FirstCoins, Saved().coins);
        Assert.Equal(FirstCoins, settings.CreateFromData(null).Model.coins);
    }
}
