namespace Corvella.Payments;

/// <summary>The reply to <see cref="LaunchCashAppRequest"/>.</summary>
public sealed class LaunchCashAppResponse : LaunchResponse;
