namespace Corvella.Payments;

/// <summary>Begins a payment by card.</summary>
public sealed class LaunchCreditCardRequest(Action<string>? onResult)
    : PayCenterRequest("payments/credit_card", onResult);
