using Corvella.Payments;

namespace Corvella.Server;

/// <summary>One sale, on whichever of the two servers it was begun. It knows nothing of a card.</summary>
/// <param name="Number">The payment centre's name for it.</param>
/// <param name="AppOrderId">The game's name for it.</param>
/// <param name="UserId">The player's payment number; the game-payment API isn't told it.</param>
/// <param name="Channel">"paypal", "cash_app" or "credit_card".</param>
/// <param name="Cents">Of US dollars.</param>
/// <param name="PageToken">The secret in the address of its page.</param>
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

    /// <summary>Seconds since 1970.</summary>
    public long CreatedAt { get; init; }

    public long? PaidAt { get; init; }

    public bool IsOpen => State is QueryOrderState.Creat or QueryOrderState.Paying;

    public string Amount => $"{Cents / 100}.{Cents % 100:00}";

    public static Order New(string appOrderId, string userId, string channel, long cents) =>
        new(ServerSettings.NewSecret(), appOrderId, userId, channel, cents, ServerSettings.NewSecret());
}
