using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>
/// Shows the amount of one entry of an offer. Unused: the shop's cards show their amounts themselves.
/// </summary>
public sealed class CurrencyPurchaseCurrencyItem(Label label) : Component
{
    public void Init(OffersDB.OfferConfig entry) => label.Text = VxFormat.FormatPrice(entry.price.cost);
}
