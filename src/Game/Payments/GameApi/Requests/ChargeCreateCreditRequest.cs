namespace Corvella.Payments;

/// <summary>Creates an order that is paid by card. The game doesn't use this class.</summary>
public sealed class ChargeCreateCreditRequest(Action<Response>? onResult)
    : HttpRequest("charge/create/credit_card", onResult);
