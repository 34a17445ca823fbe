namespace Corvella.Payments;

/// <summary>The reply to <see cref="LaunchApplePayRequest"/>. The game doesn't use this class.</summary>
public sealed class LaunchApplePayResponse : LaunchResponse;
