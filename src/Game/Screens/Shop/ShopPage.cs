using System.Numerics;
using Corvella.Economy;
using static Corvella.Screens.CurrencyPurchaseDialog;

namespace Corvella.Screens;

/// <summary>
/// Which offers a page of the shop shows and where: large cards first, then columns of small buttons.
/// </summary>
public sealed class ShopPage
{
    public static readonly Vector2 ColumnSize = new(380, 1290);
    public static readonly Vector2 CardSize = ColumnSize with { X = 400 };

    private static readonly PageSpace.SpacingInfo Strip = new(
        size: ColumnSize with
        {
            X = float.PositiveInfinity,
        },
        offset: new Vector2(20, 0),
        groupOffset: Vector2.Zero,
        direction: Vector2.UnitX
    );

    /// <param name="offers">The catalogue.</param>
    /// <param name="packing">Decides how many offers are shown.</param>
    /// <param name="perGroup">The number of slots in a column.</param>
    /// <param name="hasNextButton">Whether the last slot is for the button to the page with all offers.</param>
    public ShopPage(OffersDB offers, PageConfig packing, int perGroup, bool hasNextButton)
    {
        List<OffersDB.ProductDefinition> named = offers.products.FindAll(static p => p.active && p.offer.isNamedOffer);
        List<OffersDB.ProductDefinition> plain = offers.products.FindAll(static p => p.active && !p.offer.isNamedOffer);
        int slots = plain.Count + (hasNextButton ? 1 : 0);
        PageItemInfo cards = new()
        {
            space = CardSize,
            count = named.Count,
            rank = 0,
            spacingInfo = Strip,
        };
        PageItemInfo groups = new()
        {
            space = ColumnSize,
            count = (slots + perGroup - 1) / perGroup,
            rank = 1,
            spacingInfo = Strip,
        };
        packing.Pack([cards, groups]);

        Width = packing.pageSpace.occupiedSpace;
        HasNextButton = hasNextButton && groups.results.Count > 0;
        int shown = Math.Min(slots, groups.results.Count * perGroup) - (HasNextButton ? 1 : 0);
        Cards = [.. cards.results.Select((fit, i) => new Card(named[i], FromMiddle(fit)))];
        Groups =
        [
            .. groups.results.Select(
                (fit, i) => new Group([.. plain.Take(shown).Skip(i * perGroup).Take(perGroup)], FromMiddle(fit))
            ),
        ];
    }

    public float Width { get; }

    public List<Card> Cards { get; }

    public List<Group> Groups { get; }

    /// <summary>Whether the last group ends with the button to the page with all offers.</summary>
    public bool HasNextButton { get; }

    private float FromMiddle(PageSpace.FittingResult fit) => fit.position.X - (Width / 2);

    // Classes, not structs: lists of structs need code that would be compiled while the shop first opens.
    /// <summary>An offer with a card of its own, and its distance from the strip's middle.</summary>
    public sealed record Card(OffersDB.ProductDefinition Product, float X);

    /// <summary>Small offers that share a column, and the column's distance from the strip's middle.</summary>
    public sealed record Group(List<OffersDB.ProductDefinition> Products, float X);
}
