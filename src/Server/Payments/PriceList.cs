using System.Globalization;
using System.Text.Json;
using Corvella.Payments;

namespace Corvella.Server;

/// <summary>The prices of the game's offers, read from the game's own file. No other amount is ever charged.</summary>
public sealed class PriceList
{
    private static readonly JsonSerializerOptions OptionsOfGame = new()
    {
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
    };

    private readonly Dictionary<string, long> centsByChargeId = [];

    public PriceList(string file)
    {
        try
        {
            Catalogue? catalogue = JsonSerializer.Deserialize<Catalogue>(File.ReadAllText(file), OptionsOfGame);
            foreach (Product product in catalogue?.products ?? [])
            {
                if (product is { active: true, productID: { } id })
                {
                    centsByChargeId.Add($"{ChargeId.Of(id)}", (long)(product.priceValue * 100));
                }
            }
        }
        catch (Exception error) when (error is JsonException or ArgumentException)
        {
            throw new InvalidDataException($"{file} is no catalogue of offers: {error.Message}", error);
        }
    }

    public long? CentsOfCharge(string chargeId) => centsByChargeId.TryGetValue(chargeId, out long cents) ? cents : null;

    /// <summary>Returns an amount of dollars in cents; null if no offer has this price.</summary>
    public long? CentsOfAmount(string amount)
    {
        if (
            !decimal.TryParse(amount, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out decimal dollars)
        )
        {
            return null;
        }

        foreach (long cents in centsByChargeId.Values)
        {
            if (cents / 100m == dollars)
            {
                return cents;
            }
        }

        return null;
    }

    /// <summary>The part of the game's file that the server reads.</summary>
    private sealed record Catalogue(List<Product>? products);

    /// <summary>An offer's id, whether the shop shows it, and its price.</summary>
    private sealed record Product(string? productID, bool active, decimal priceValue);
}
