using Corvella.Payments;

namespace Corvella.Server;

/// <summary>
/// Takes the player's money. Only the provider decides how an order ends, and it tells the order book.
/// </summary>
public interface IPaymentProvider
{
    /// <summary>A part of the address at which a payment page ends.</summary>
    string EndFragment { get; }

    /// <summary>
    /// A script that the game runs in the provider's pages, and a part of their address. The script defines a function
    /// "all".
    /// </summary>
    (string Fragment, string Script) CardPageScript { get; }

    /// <summary>Returns the address of the page on which the player pays.</summary>
    Task<string> PageOf(Order order, HttpRequest request);

    /// <summary>
    /// Begins a payment by card. Returns the order's state, and the game's next step. Must not store the card, and must
    /// charge it only once if it is called twice for the same order.
    /// </summary>
    Task<(QueryOrderState State, string Step)> TakeCard(Order order, SignedFields card);

    /// <summary>Adds the addresses of the provider's own pages and notifications.</summary>
    void Map(IEndpointRouteBuilder web);
}
