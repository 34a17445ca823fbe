namespace Corvella.Payments;

/// <summary>The reply to <see cref="LaunchPaypalRequest"/>.</summary>
public sealed class LaunchPaypalResponse : LaunchResponse;
