namespace Corvella.Payments;

/// <summary>The reply to the launch of a payment by PayPal.</summary>
public sealed class LaunchPaypalResponse : LaunchResponse;
