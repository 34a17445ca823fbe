namespace Corvella.Payments;

/// <summary>The reply to a request that begins a payment by PayPal, Cash App or Apple Pay.</summary>
public abstract class LaunchResponse : PayCenterResponse
{
    public LaunchData? data;
}
