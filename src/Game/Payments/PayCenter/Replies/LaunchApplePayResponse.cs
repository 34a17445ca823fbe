namespace Corvella.Payments;

/// <summary>The reply to the launch of a payment by Apple Pay.</summary>
public sealed class LaunchApplePayResponse : LaunchResponse;
