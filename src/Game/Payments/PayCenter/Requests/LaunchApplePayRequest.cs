namespace Corvella.Payments;

/// <summary>Begins a payment by Apple Pay. The game doesn't use this class.</summary>
public sealed class LaunchApplePayRequest(Action<string>? onResult) : PayCenterRequest("payments/apple_pay", onResult);
