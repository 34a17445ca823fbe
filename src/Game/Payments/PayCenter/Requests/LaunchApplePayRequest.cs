namespace Corvella.Payments;

/// <summary>Begins a payment by Apple Pay.</summary>
public sealed class LaunchApplePayRequest(Action<string>? onResult) : PayCenterRequest("payments/apple_pay", onResult);
