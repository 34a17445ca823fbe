using Corvella.Economy;
using Corvella.Screens;
using static Corvella.Screens.CurrencyPurchaseDialog;

namespace Corvella.Game.Tests.Shop;

/// <summary>How offers are laid out on the shop's pages.</summary>
public sealed class ShopPageTests
{
    /// <summary>
    /// In <c>columns</c>, ">" is the button for all offers. With -1 for <c>mostGroups</c>, the page has no limit and no
    /// such button.
    /// </summary>
    [Theory]
    [InlineData(4, 9, "12|34|>")]
    [InlineData(5, 2, "12|3>")]
    [InlineData(3, -1, "12|3")]
    [InlineData(4, -1, "12|34")]
    [InlineData(0, 9, ">")]
    [InlineData(0, -1, "")]
    [InlineData(4, 0, "")]
    public void Small_offers_in_the_shop_fill_their_columns_and_leave_the_last_place_to_the_button_for_all_offers(
        int offers,
        int mostGroups,
        string columns
    )
    {
        OffersDB catalogue = new() { products = [.. Enumerable.Range(1, offers).Select(i => Product($"{i}"))] };
        PageConfig packing =
            mostGroups < 0 ? new PageConfig() : new LimitTypePageConfig { maxSmallElements = mostGroups };

        ShopPage page = new(catalogue, packing, perGroup: 2, hasNextButton: mostGroups >= 0);

        IEnumerable<string> groups = page.Groups.Select(group =>
            string.Concat(group.Products.Select(p => p.productID))
        );
        Assert.Equal(columns, string.Join('|', groups) + (page.HasNextButton ? ">" : ""));
        Assert.True(float.IsFinite(page.Width));
    }

    [Fact]
    public void The_shop_shows_active_cards_first_up_to_the_limit_and_centres_its_offers()
    {
        OffersDB catalogue = new()
        {
            products =
            [
                Product("coins"),
                Product("off", "Off", active: false),
                Product("a", "A"),
                Product("b", "B"),
                Product("c", "C"),
            ],
        };

        ShopPage page = new(
            catalogue,
            new LimitTypePageConfig { maxBigElements = 2, maxSmallElements = 1 },
            perGroup: 3,
            hasNextButton: true
        );

        Assert.Equal([("a", -410f), ("b", 10f)], page.Cards.Select(card => (card.Product.productID!, card.X)));
        Assert.Equal(420, page.Groups.Single().X);
    }

    /// <summary>Makes an offer: one with a name is shown as a card, any other as a small one.</summary>
    private static OffersDB.ProductDefinition Product(string id, string name = "", bool active = true) =>
        new()
        {
            productID = id,
            active = active,
            offer = { name = name },
        };
}
