using System.Text.Json.Serialization;
using Corvella.Engine;

namespace Corvella.Economy;

/// <summary>How many lives the player can have, and how fast they grow back.</summary>
public sealed class EnergyControlConfig : IJsonOnDeserialized
{
    public static EnergyControlConfig instance =>
        Host.Current.Assets.Load<EnergyControlConfig>(nameof(EnergyControlConfig)) ?? Defaults;

    private static EnergyControlConfig Defaults { get; } = new();

    /// <summary>The energy of all lives. Energy grows back up to this value.</summary>
    public float maxEnergy { get; set; } = 50;

    public int secondsToRefreshPoint { get; set; } = 30;

    /// <summary>The number of lives, called "coins" here.</summary>
    public int totalCoin { get; set; } = 5;

    public int energyPointPerCoin => (int)(maxEnergy / totalCoin);

    public float GetEnergyForTimespan(TimeSpan span) => (float)span.TotalSeconds / secondsToRefreshPoint;

    public float CoinsToEnergy(int lives) => lives * energyPointPerCoin;

    /// <summary>The game doesn't use this method.</summary>
    public TimeSpan TimeToGainEnergy(float energy) => TimeSpan.FromSeconds(secondsToRefreshPoint * (long)energy);

    void IJsonOnDeserialized.OnDeserialized()
    {
        DataRule.Require(totalCoin > 0, "there must be at least one life.");
        DataRule.Require(maxEnergy >= totalCoin, "a life must be at least one point of energy.");
        DataRule.Require(secondsToRefreshPoint > 0, "a point must take at least a second to come back.");
        if (maxEnergy % totalCoin != 0)
        {
            Host.Current.Log.Warning("maxEnergy can not be devided by energyCoin exactly!");
        }
    }
}
