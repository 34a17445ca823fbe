using Corvella.Engine;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Economy;

/// <content>Playing without spending lives: for good, or for some hours.</content>
public sealed partial class EnergyManager
{
    private static readonly TimeSpan Over = TimeSpan.FromSeconds(-1);
    private static readonly TimeSpan Endless = TimeSpan.FromDays(365);

    public bool isFreeEnergy => isUnlimitedInfiniteEnergy || isLimitedFreeEnergyActive;

    public bool isUnlimitedInfiniteEnergy => PlayerInventory.instance.IsOwned(nameof(PlayerInventory.Item.FreeEnergy));

    public bool isLimitedFreeEnergyActive => LimitedEnergy is { } item && IsActive(item);

    /// <summary>How long lives are free; below 0 when they aren't.</summary>
    public TimeSpan limitedEnergyTimespanLeft => ActiveTimespanLeft(LimitedEnergy);

    private static OwnedItemDAO? LimitedEnergy =>
        PlayerInventory.instance.owned.GetItemWithName(nameof(PlayerInventory.Item.FreeEnergyLimited));

    public bool IsActive(OwnedItemDAO item) =>
        item.totalDuration == 0 || (item.timeLeft > 0 && ActiveTimespanLeft(item) >= TimeSpan.Zero);

    /// <summary>A clock set back doesn't lengthen the time beyond what was granted.</summary>
    public TimeSpan ActiveTimespanLeft(OwnedItemDAO? item)
    {
        if (item is null or { totalDuration: > 0, timeLeft: <= 0 })
        {
            return Over;
        }

        if (item.totalDuration <= 0)
        {
            return Endless;
        }

        TimeSpan passed = Host.Current.Clock.Between(item.purchaseTime, Math.Max(item.lastCheckTime, Now.Ticks));
        Int128 untilEnd = (Int128)item.totalDuration - passed.Ticks;
        return TimeSpan.FromTicks((long)Int128.Min(untilEnd, Math.Min(item.timeLeft, Endless.Ticks)));
    }

    /// <summary>Takes played time off the free hours.</summary>
    public void UpdateLimitedEnergy(float seconds)
    {
        if (LimitedEnergy is { } item && IsActive(item))
        {
            item.lastCheckTime = Math.Max(Math.Max(item.purchaseTime, item.lastCheckTime), Now.Ticks);
            item.timeLeft -= TimeSpan.FromSeconds(seconds).Ticks;
            PlayerInventory.instance.owned.Save();
        }
    }
}
