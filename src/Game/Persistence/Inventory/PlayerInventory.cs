using Corvella.Engine;
using Corvella.Framework;
using ProtoModels;
using VxMatch3;
using BoosterType = VxMatch3.BoosterType;

namespace Corvella.Persistence;

/// <summary>The items that the player owns and has used: powerups, boosters, and others, such as free lives.</summary>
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

    /// <summary>The time left of an item that never ends.</summary>
    private static readonly TimeSpan Endless = TimeSpan.FromDays(365);

    public OwnedItems owned { get; } = new("playerInventory.bytes");

    public static string PowerupId(PowerupType powerup) => PowerupPrefix + powerup;

    public static string BoosterId(BoosterType booster) => BoosterPrefix + booster;

    /// <summary>Whether the count of a record matters. Other items are owned if their record exists.</summary>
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

    /// <summary>Makes an item last for a duration from now on, unless it already lasts longer.</summary>
    /// <param name="duration">In ticks.</param>
    public void BuyTimedItem(Item item, long duration)
    {
        string name = item.ToString();
        if (!IsOwned(name))
        {
            BuyItem(item, canStockpile: false);
        }
        else if (TimeLeft(owned.GetItemWithName(name)).Ticks > duration)
        {
            return;
        }

        OwnedItemDAO record = owned.GetOrCreateItemWithName(name);
        long now = Host.Current.Clock.Now.Ticks;
        record.purchaseTime = now;
        record.lastCheckTime = now;
        record.timeLeft = duration;
        record.totalDuration = duration;
        owned.Save();
    }

    /// <summary>
    /// Returns how long an item still lasts. Negative if it has ended. Setting the clock back never gives more than the
    /// whole duration.
    /// </summary>
    public static TimeSpan TimeLeft(OwnedItemDAO? item)
    {
        if (item is null)
        {
            return Over;
        }

        if (item.totalDuration <= 0)
        {
            return Endless;
        }

        if (item.timeLeft <= 0)
        {
            return Over;
        }

        GameClock clock = Host.Current.Clock;
        long latestKnownTime = Math.Max(item.lastCheckTime, clock.Now.Ticks);
        TimeSpan passed = clock.Between(item.purchaseTime, latestKnownTime);

        // 128 bits and a second limit, because a damaged file may contain any values.
        Int128 untilEnd = (Int128)item.totalDuration - passed.Ticks;
        long maxTimeLeft = Math.Min(item.timeLeft, Endless.Ticks);
        return TimeSpan.FromTicks((long)Int128.Min(untilEnd, maxTimeLeft));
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
