using Corvella.Persistence;

namespace Corvella.Economy;

/// <content>
/// The game doesn't use these: levels take and give back whole lives (<see cref="SpendLifeIfNotFreeEnergy"/>,
/// <see cref="AddLifeIfNotFreeEnergy"/>), a refill brings all (<see cref="FillEnergy"/>), and free hours end by the
/// clock.
/// </content>
public sealed partial class EnergyManager
{
    public bool HasEnoughEnergy(float energy) => isFreeEnergy || energy <= GetCurrentEnergyValue();

    public void SpendEnergy(float energy)
    {
        if (!isFreeEnergy)
        {
            SetEnergy(Math.Max(0, GetCurrentEnergyValue() - energy));
        }
    }

    /// <summary>Adds energy, even beyond the maximum to which it grows back.</summary>
    public void GainEnergy(float energy) => SetEnergy(GetCurrentEnergyValue() + energy);

    public void DebugChangeEnergy(float change) => GainEnergy(change);

    /// <summary>Takes lives and counts them as used in this session.</summary>
    public void ConsumeCoin(int lives)
    {
        if (lives > 0 && !isFreeEnergy)
        {
            VxPlayerSettings.instance.IncreaseSessionCoins(lives);
            AddCoins(-lives);
        }
    }

    /// <summary>
    /// Adds lives. Keeps the energy that has grown towards the next life, unless all lives are there.
    /// </summary>
    public void AddCoins(int lives)
    {
        float energy = Math.Max(0, GetCurrentEnergyValue() + Config.CoinsToEnergy(lives));
        SetEnergy(energy > MaxEnergy ? Config.CoinsToEnergy(LivesOf(energy)) : energy);
    }

    /// <summary>Subtracts played time from the free hours.</summary>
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
