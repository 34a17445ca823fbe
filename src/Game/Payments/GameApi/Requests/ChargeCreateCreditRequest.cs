namespace Corvella.Payments;

/// <summary>Makes an order to be paid by card.</summary>
public sealed class ChargeCreateCreditRequest(Action<Response>? onResult)
    : HttpRequest("charge/create/credit_card", onResult);
