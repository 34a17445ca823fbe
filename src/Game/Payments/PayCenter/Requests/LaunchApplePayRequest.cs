namespace Corvella.Payments;

/// <summary>
/// Begins a payment by Apple Pay. The game doesn't use it: its three ways to pay are fixed (<see cref="Channels"/>).
/// </summary>
public sealed class LaunchApplePayRequest(Action<string>? onResult) : PayCenterRequest("payments/apple_pay", onResult);
