using Corvella.Payments;

namespace Corvella.Server;

/// <summary>
/// An order of the payment centre or of the game-payment API. It contains nothing about the player's card.
/// </summary>
/// <param name="Number">The order's number at the payment centre.</param>
/// <param name="AppOrderId">The id that the game uses.</param>
/// <param name="UserId">The player's number for payments; empty for orders of the game-payment API.</param>
/// <param name="Channel">"paypal", "cash_app" or "credit_card".</param>
/// <param name="Cents">The price in US cents.</param>
/// <param name="PageToken">The secret in the address of the order's payment page.</param>
public sealed record Order(
    string Number,
    string AppOrderId,
    string UserId,
    string Channel,
    long Cents,
    string PageToken
)
{
    public QueryOrderState State { get; init; }

    /// <summary>The time in seconds since 1970.</summary>
    public long CreatedAt { get; init; }

    /// <summary>The time in seconds since 1970; null if the order isn't paid.</summary>
    public long? PaidAt { get; init; }

    public bool IsOpen => State is QueryOrderState.Creat or QueryOrderState.Paying;

    /// <summary>The price, such as "4.99".</summary>
    public string Amount => $"{Cents / 100}.{Cents % 100:00}";

    public static Order New(string appOrderId, string userId, string channel, long cents) =>
        new(
            Number: ServerSettings.NewSecret(),
            appOrderId,
            userId,
            channel,
            cents,
            PageToken: ServerSettings.NewSecret()
        );
}
