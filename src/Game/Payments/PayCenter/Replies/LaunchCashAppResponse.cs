namespace Corvella.Payments;

/// <summary>The reply to the launch of a payment by Cash App.</summary>
public sealed class LaunchCashAppResponse : LaunchResponse;
