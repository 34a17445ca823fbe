using Corvella.Payments;

namespace Corvella.Server;

/// <summary>Whoever takes the money. It alone decides how an order ends, and tells the order book.</summary>
public interface IPaymentProvider
{
    /// <summary>A part of the address that its pages end at.</summary>
    string EndFragment { get; }

    /// <summary>A script for its pages that defines a function "all", and a part of those pages' address.</summary>
    (string Fragment, string Script) CardPageScript { get; }

    /// <summary>Where the player pays.</summary>
    Task<string> PageOf(Order order, HttpRequest request);

    /// <summary>
    /// How a payment by this card begins, and the step that the game is to take. Nothing of the card is kept. It may be
    /// asked twice for one order, whose number tells that the card is to be charged once.
    /// </summary>
    Task<(QueryOrderState State, string Step)> TakeCard(Order order, SignedFields card);

    /// <summary>Adds the addresses at which its pages, or its notices of payments, come in.</summary>
    void Map(IEndpointRouteBuilder web);
}
