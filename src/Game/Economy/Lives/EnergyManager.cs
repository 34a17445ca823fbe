using System.Globalization;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Economy;

/// <summary>
/// The player's lives. They are kept as energy that grows by the wall clock, so that nothing has to run for it; a life is
/// a fixed part of it.
/// </summary>
public sealed partial class EnergyManager : Singleton<EnergyManager>
{
    /// <summary>Only a damaged record holds more.</summary>
    private const int MostLives = 99;

    private const string LifeSeenAtKey = "lifeSeenAt";

    private static EnergyControlConfig Config => EnergyControlConfig.instance;

    private static PlayerModel Model => VxPlayerSettings.instance.Model;

    private static DateTime Now => Host.Current.Clock.Now;

    /// <summary>Lives left. Setting them drops what has grown towards the next one.</summary>
    public int ownedPlayCoins
    {
        get => LivesOf(GetCurrentEnergyValue());
        set => SetEnergy(Config.CoinsToEnergy(value));
    }

    public bool isFullLives => ownedPlayCoins >= Config.totalCoin;

    public float MaxEnergy => Config.maxEnergy;

    public float secPerCoin => MaxEnergy * Config.secondsToRefreshPoint / Config.totalCoin;

    public float secToNextCoin =>
        isFullLives
            ? 0
            : (secPerCoin * (ownedPlayCoins + 1)) - (GetCurrentEnergyPercent() * secPerCoin * Config.totalCoin);

    private static long LastKnownTime => Math.Max(Model.lastTimeTookEnergy, LifeSeenAt);

    /// <summary>When a life was last seen to have come back; kept on this machine only, as it is about its clock.</summary>
    private static long LifeSeenAt
    {
        get => long.TryParse(Host.Current.Preferences.Get(LifeSeenAtKey), out long ticks) ? ticks : 0;
        set
        {
            Host.Current.Preferences.Set(LifeSeenAtKey, value.ToString(CultureInfo.InvariantCulture));
            Host.Current.Preferences.Save();
        }
    }

    /// <summary>What was stored and what has come back since. A clock set back takes nothing.</summary>
    public float GetCurrentEnergyValue() => EnergyAt(Math.Max(Now.Ticks, LastKnownTime));

    /// <summary>Notes each life that has come back, so that a clock set back later can't take it away again.</summary>
    public void FollowClock()
    {
        long now = Now.Ticks;
        long latest = LastKnownTime;
        if (now < latest)
        {
            // The clock was set back: the lives stay, and the next one is waited for by the clock as it is now.
            SetEnergy(EnergyAt(latest));
        }
        else if (LivesOf(EnergyAt(now)) > LivesOf(EnergyAt(latest)))
        {
            LifeSeenAt = now;
        }
    }

    public float GetCurrentEnergyPercent() => GetCurrentEnergyValue() / MaxEnergy;

    public void SetEnergy(float energy)
    {
        DateTime now = Now;
        if (LifeSeenAt > now.Ticks)
        {
            LifeSeenAt = now.Ticks;
        }

        VxPlayerSettings.instance.SetEnergy(energy, now);
    }

    public bool HasEnergyForOneLife() => isFreeEnergy || ownedPlayCoins > 0;

    public void SpendLifeIfNotFreeEnergy() => ChangeLives(-1);

    public void AddLifeIfNotFreeEnergy() => ChangeLives(1);

    public void FillEnergy() => SetEnergy(MaxEnergy);

    private static int LivesOf(float energy) => (int)MathF.Floor(energy / Config.energyPointPerCoin);

    private static float EnergyAt(long ticks)
    {
        float most = Math.Max(Config.maxEnergy, Config.CoinsToEnergy(MostLives));
        float stored = float.IsNaN(Model.energy) ? 0 : Math.Clamp(Model.energy, 0, most);
        float regained = Config.GetEnergyForTimespan(Host.Current.Clock.Between(Model.lastTimeTookEnergy, ticks));
        return Math.Max(stored, Math.Min(stored + regained, Config.maxEnergy));
    }

    private void ChangeLives(int change)
    {
        if (!isFreeEnergy)
        {
            ownedPlayCoins = Math.Max(0, ownedPlayCoins + change);
        }
    }
}
