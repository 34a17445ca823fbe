using Corvella.Persistence;

namespace Corvella.Economy;

/// <content>Methods that the game doesn't use.</content>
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

    /// <summary>Adds energy, even beyond <see cref="MaxEnergy"/>.</summary>
    public void GainEnergy(float energy) => SetEnergy(GetCurrentEnergyValue() + energy);

    public void DebugChangeEnergy(float change) => GainEnergy(change);

    /// <summary>Takes lives from the player, and counts them as used in this session.</summary>
    public void ConsumeCoin(int lives)
    {
        if (lives > 0 && !isFreeEnergy)
        {
            VxPlayerSettings.instance.IncreaseSessionCoins(lives);
            AddCoins(-lives);
        }
    }

    /// <summary>Adds lives, even beyond the maximum. Then the energy towards the next life is lost.</summary>
    public void AddCoins(int lives)
    {
        float energy = Math.Max(0, GetCurrentEnergyValue() + Config.CoinsToEnergy(lives));
        float energyOfWholeLives = Config.CoinsToEnergy(LivesOf(energy));
        SetEnergy(energy > MaxEnergy ? energyOfWholeLives : energy);
    }

    /// <summary>Subtracts played time from the free hours.</summary>
    public void UpdateLimitedEnergy(float seconds)
    {
        if (LimitedEnergy is { } item && IsActive(item))
        {
            long lastKnownTime = Math.Max(item.purchaseTime, item.lastCheckTime);
            item.lastCheckTime = Math.Max(lastKnownTime, Now.Ticks);
            item.timeLeft -= TimeSpan.FromSeconds(seconds).Ticks;
            PlayerInventory.instance.owned.Save();
        }
    }
}
