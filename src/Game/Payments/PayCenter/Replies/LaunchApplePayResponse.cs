namespace Corvella.Payments;

/// <summary>
/// The reply to the launch of a payment by Apple Pay. The game doesn't use it: its three ways to pay are fixed
/// (<see cref="Channels"/>).
/// </summary>
public sealed class LaunchApplePayResponse : LaunchResponse;
