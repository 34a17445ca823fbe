using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>
/// Shows the amount in an entry of an offer, in groups of three digits. The game doesn't use it: the cards in its shop
/// show their amounts themselves.
/// </summary>
public sealed class CurrencyPurchaseCurrencyItem(Label label) : Component
{
    public void Init(OffersDB.OfferConfig entry) => label.Text = VxFormat.FormatPrice(entry.price.cost);
}
