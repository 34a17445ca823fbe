using Corvella.Engine;
using Corvella.Framework;
using ProtoModels;
using VxMatch3;
using BoosterType = VxMatch3.BoosterType;

namespace Corvella.Persistence;

/// <summary>How many powerups and boosters the player owns and has used, and items like free lives.</summary>
public sealed class PlayerInventory : Singleton<PlayerInventory>
{
    private const string PowerupPrefix = "pwup_";
    private const string BoosterPrefix = "boost_";

    /// <summary>The items other than powerups and boosters.</summary>
    public enum Item
    {
        EasyModeItem = 0,
        MediumModeItem = 1,
        HardModeItem = 2,
        NoAds = 3,
        Trainer = 4,
        FreeEnergy = 5,
        FreeEnergyLimited = 6,
    }

    private static readonly TimeSpan Over = TimeSpan.FromSeconds(-1);
    private static readonly TimeSpan Endless = TimeSpan.FromDays(365);

    public OwnedItems owned { get; } = new("playerInventory.bytes");

    public static string PowerupId(PowerupType powerup) => PowerupPrefix + powerup;

    public static string BoosterId(BoosterType booster) => BoosterPrefix + booster;

    /// <summary>Whether the record's count matters. Any other item is owned if its record exists.</summary>
    public static bool IsCounter(OwnedItemDAO record) =>
        record.name is { } name && (name.StartsWith(PowerupPrefix) || name.StartsWith(BoosterPrefix));

    public long OwnedCount(PowerupType powerup) => OwnedCount(PowerupId(powerup));

    public long OwnedCount(BoosterType booster) => OwnedCount(BoosterId(booster));

    public long UsedCount(PowerupType powerup) => UsedCount(PowerupId(powerup));

    public long UsedCount(BoosterType booster) => UsedCount(BoosterId(booster));

    public void SetOwned(PowerupType powerup, long count) => SetOwned(PowerupId(powerup), Math.Max(0, count));

    public void SetOwned(BoosterType booster, long count) => SetOwned(BoosterId(booster), Math.Max(0, count));

    public long SetUsedCount(PowerupType powerup, long count) => SetUsedCount(PowerupId(powerup), count);

    public void SetUsedCount(BoosterType booster, long count) => SetUsedCount(BoosterId(booster), count);

    public void Add(PowerupType powerup, int amount) => SetOwned(PowerupId(powerup), OwnedCount(powerup) + amount);

    public void Add(BoosterType booster, int amount) => SetOwned(BoosterId(booster), OwnedCount(booster) + amount);

    public void BuyItem(Item item, bool canStockpile) => owned.AddToOwned(item.ToString(), canStockpile);

    /// <summary>Makes an item last for the given time from now on, unless it already lasts longer.</summary>
    public void BuyTimedItem(Item item, long duration)
    {
        if (!IsOwned(item.ToString()))
        {
            BuyItem(item, canStockpile: false);
        }
        else if (TimeLeft(owned.GetItemWithName(item.ToString())).Ticks > duration)
        {
            return;
        }

        OwnedItemDAO record = owned.GetOrCreateItemWithName(item.ToString());
        record.purchaseTime = record.lastCheckTime = Host.Current.Clock.Now.Ticks;
        record.timeLeft = record.totalDuration = duration;
        owned.Save();
    }

    /// <summary>
    /// Returns how long an item still lasts; negative if it has ended. Setting the clock back never adds more than the
    /// given time.
    /// </summary>
    public static TimeSpan TimeLeft(OwnedItemDAO? item)
    {
        if (item is null or { totalDuration: > 0, timeLeft: <= 0 })
        {
            return Over;
        }

        if (item.totalDuration <= 0)
        {
            return Endless;
        }

        GameClock clock = Host.Current.Clock;
        TimeSpan passed = clock.Between(item.purchaseTime, Math.Max(item.lastCheckTime, clock.Now.Ticks));
        Int128 untilEnd = (Int128)item.totalDuration - passed.Ticks;
        return TimeSpan.FromTicks((long)Int128.Min(untilEnd, Math.Min(item.timeLeft, Endless.Ticks)));
    }

    public bool IsOwned(string name) => owned.isOwned(name);

    private long OwnedCount(string name) => owned.GetOrCreateItemWithName(name).count;

    private long UsedCount(string name) => owned.GetOrCreateUsedItemWithName(name).count;

    private void SetOwned(string name, long count)
    {
        owned.GetOrCreateItemWithName(name).count = count;
        owned.Save();
    }

    private long SetUsedCount(string name, long count)
    {
        UsedItemDAO record = owned.GetOrCreateUsedItemWithName(name);
        record.count = count;
        owned.Save();
        return record.count;
    }
}
