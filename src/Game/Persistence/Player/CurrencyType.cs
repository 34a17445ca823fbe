namespace Corvella.Persistence;

/// <summary>The currencies of the game.</summary>
public enum CurrencyType
{
    coins = 0,

    /// <summary>Players can't earn or spend this currency.</summary>
    vxdollars = 1,

    /// <summary>Shown to the player as stars.</summary>
    diamonds = 2,
}
