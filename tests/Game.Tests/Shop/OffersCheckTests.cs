using Corvella.Economy;
using Corvella.Engine;

namespace Corvella.Game.Tests.Shop;

/// <summary>Offers that make no sense are refused.</summary>
public sealed class OffersCheckTests
{
    private const string Valid = """
        {
          "products": [
            { "productID": "corvella.coins.500", "active": true, "priceValue": 0.99, "mocupPrice": "$0.99" },
            {
              "productID": "corvella.pack.pro", "active": true, "priceValue": 6.99, "mocupPrice": "$6.99",
              "offer": { "name": "Pro" }
            }
          ]
        }
        """;

    [Theory]
    [InlineData("\"priceValue\": 0.99", "\"priceValue\": 0.999", "whole cents")]
    [InlineData("\"$0.99\"", "\"$0.49\"", "costs 0.99 but shows '$0.49'")]
    [InlineData("\"$0.99\"", "\"$10.99\"", "costs 0.99 but shows '$10.99'")]
    [InlineData("\"name\": \"Pro\"", "\"name\": \"Pro\", \"config\": [{ \"usePrice\": true }]", "gives nothing")]
    [InlineData(
        "\"name\": \"Pro\"",
        "\"name\": \"Pro\", \"config\": [{ \"usePrice\": true, \"price\": { \"cost\": 7 } }]",
        "doesn't grant what 'corvella.pack.pro' shows"
    )]
    [InlineData("corvella.coins.500\"", "corvella.coins.501\"", "doesn't say what 'corvella.coins.501' gives")]
    [InlineData("\"name\": \"Pro\"", "", "has no name")]
    [InlineData("\"corvella.coins.500\", \"active\": true", "\"corvella.pack.pro\"", "two products have the id")]
    public void An_offer_that_makes_no_sense_is_refused_with_its_line(string right, string wrong, string reason)
    {
        using HeadlessHost host = new();
        using TempFolder folder = new();
        DataReader reader = new(host.Assets);
        Assert.Equal(2, reader.Read<OffersDB>(folder.Write("valid.json", Valid)).products.Count);
        string file = folder.Write("offers.json", Valid.Replace(right, wrong));

        string message = Assert.Throws<InvalidDataException>(() => reader.Read<OffersDB>(file)).Message;

        Assert.Matches(@"\([3-9]\): ", message);
        Assert.Contains(reason, message);
    }
}
