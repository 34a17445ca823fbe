using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Economy;

/// <summary>
/// The player's lives. They are kept as energy that grows by the wall clock, so that nothing has to run for it; a life is
/// a fixed part of it.
/// </summary>
public sealed class EnergyManager : Singleton<EnergyManager>
{
    private const string FreeEnergy = nameof(PlayerInventory.Item.FreeEnergy);
    private const string FreeEnergyLimited = nameof(PlayerInventory.Item.FreeEnergyLimited);

    private static EnergyControlConfig Config => EnergyControlConfig.instance;

    private static DateTime Now => Host.Current.Clock.Now;

    /// <summary>Lives left.</summary>
    public int ownedPlayCoins
    {
        get => (int)MathF.Floor(GetCurrentEnergyValue() / Config.energyPointPerCoin);
        set => VxPlayerSettings.instance.SetEnergy(value * Config.energyPointPerCoin, Now);
    }

    public bool isFullLives => ownedPlayCoins >= Config.totalCoin;

    public bool isFreeEnergy => isUnlimitedInfiniteEnergy || isLimitedFreeEnergyActive;

    public bool isUnlimitedInfiniteEnergy => PlayerInventory.instance.IsOwned(FreeEnergy);

    public bool isLimitedFreeEnergyActive => limitedEnergyTimespanLeft >= TimeSpan.Zero;

    /// <summary>How long lives are free; below 0 when they aren't.</summary>
    public TimeSpan limitedEnergyTimespanLeft =>
        ActiveTimespanLeft(PlayerInventory.instance.owned.GetItemWithName(FreeEnergyLimited));

    public float secToNextCoin
    {
        get
        {
            float secPerCoin = Config.maxEnergy * Config.secondsToRefreshPoint / Config.totalCoin;
            int lives = ownedPlayCoins;
            return lives >= Config.totalCoin
                ? 0
                : (secPerCoin * (lives + 1))
                    - (GetCurrentEnergyValue() / Config.maxEnergy * secPerCoin * Config.totalCoin);
        }
    }

    public bool HasEnergyForOneLife() => isFreeEnergy || ownedPlayCoins > 0;

    public void SpendLifeIfNotFreeEnergy() => ChangeLives(-1);

    public void AddLifeIfNotFreeEnergy() => ChangeLives(1);

    /// <summary>What was stored and what has come back since; a clock that was set back adds nothing.</summary>
    public float GetCurrentEnergyValue()
    {
        PlayerModel model = VxPlayerSettings.instance.Model;
        double seconds = (Now.Ticks - (double)model.lastTimeTookEnergy) / TimeSpan.TicksPerSecond;
        float regained = (float)(seconds / Config.secondsToRefreshPoint);
        return model.energy + Math.Max(0, Math.Min(regained, Config.maxEnergy - model.energy));
    }

    private static TimeSpan ActiveTimespanLeft(OwnedItemDAO? item)
    {
        if (item is null or { totalDuration: > 0, timeLeft: <= 0 })
        {
            return TimeSpan.FromSeconds(-1);
        }

        if (item.totalDuration <= 0)
        {
            return TimeSpan.FromDays(365);
        }

        long now = Math.Max(item.lastCheckTime, Now.Ticks);
        return TimeSpan.FromTicks(Math.Min(item.timeLeft, item.purchaseTime + item.totalDuration - now));
    }

    private void ChangeLives(int change)
    {
        if (!isFreeEnergy)
        {
            ownedPlayCoins += change;
        }
    }
}
