using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>
/// The amount that an entry of an offer gives, in groups of three digits. The game doesn't use it: the cards of its
/// shop write their amounts themselves.
/// </summary>
public sealed class CurrencyPurchaseCurrencyItem(Label label) : Component
{
    public void Init(OffersDB.OfferConfig entry) => label.Text = VxFormat.FormatPrice(entry.price.cost);
}
