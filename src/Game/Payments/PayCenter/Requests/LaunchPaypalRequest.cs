namespace Corvella.Payments;

/// <summary>Begins a payment by PayPal.</summary>
public sealed class LaunchPaypalRequest(Action<string>? onResult) : PayCenterRequest("payments/paypal", onResult);
