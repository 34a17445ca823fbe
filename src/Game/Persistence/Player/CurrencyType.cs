namespace Corvella.Persistence;

/// <summary>What the player pays with.</summary>
public enum CurrencyType
{
    coins = 0,
    vxdollars = 1,

    /// <summary>Shown to the player as stars.</summary>
    diamonds = 2,
}
