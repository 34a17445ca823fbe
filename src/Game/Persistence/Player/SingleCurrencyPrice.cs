using System.Text.Json.Serialization;
using Corvella.Engine;

namespace Corvella.Persistence;

/// <summary>A price in one currency.</summary>
public sealed class SingleCurrencyPrice : IJsonOnDeserialized
{
    public SingleCurrencyPrice() { }

    public SingleCurrencyPrice(int cost, CurrencyType currency)
    {
        this.cost = cost;
        this.currency = currency;
    }

    public CurrencyType currency { get; set; }

    public int cost { get; set; }

    void IJsonOnDeserialized.OnDeserialized() =>
        DataRule.Require(currency != CurrencyType.vxdollars, "nobody can earn vxdollars, and no counter shows them.");
}
