namespace Corvella.Payments;

/// <summary>Begins a payment by Cash App.</summary>
public sealed class LaunchCashAppRequest(Action<string>? onResult)
    : PayCenterRequest("payments/citcon_cashapp", onResult);
