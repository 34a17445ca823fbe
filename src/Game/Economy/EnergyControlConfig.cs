using Corvella.Engine;

namespace Corvella.Economy;

/// <summary>How many lives there are and how fast they come back.</summary>
public sealed class EnergyControlConfig
{
    public static EnergyControlConfig instance =>
        Host.Current.Assets.Load<EnergyControlConfig>(nameof(EnergyControlConfig)) ?? Defaults;

    private static EnergyControlConfig Defaults { get; } = new();

    /// <summary>Energy comes back up to this.</summary>
    public float maxEnergy { get; set; } = 50;

    public int secondsToRefreshPoint { get; set; } = 30;

    /// <summary>The lives that all energy makes.</summary>
    public int totalCoin { get; set; } = 5;

    public int energyPointPerCoin => (int)(maxEnergy / totalCoin);
}
