namespace Corvella.Persistence;

/// <summary>What something costs.</summary>
public sealed class SingleCurrencyPrice
{
    public CurrencyType currency { get; set; }

    public int cost { get; set; }
}
