namespace Corvella.Persistence;

/// <summary>What something costs.</summary>
public sealed class SingleCurrencyPrice
{
    public SingleCurrencyPrice() { }

    public SingleCurrencyPrice(int cost, CurrencyType currency) => (this.cost, this.currency) = (cost, currency);

    public CurrencyType currency { get; set; }

    public int cost { get; set; }
}
