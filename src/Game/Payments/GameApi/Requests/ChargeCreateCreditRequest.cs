namespace Corvella.Payments;

/// <summary>
/// Creates an order that is paid by card. The game doesn't use it: cards are paid at the payment centre
/// (<see cref="LaunchCreditCardRequest"/>).
/// </summary>
public sealed class ChargeCreateCreditRequest(Action<Response>? onResult)
    : HttpRequest("charge/create/credit_card", onResult);
