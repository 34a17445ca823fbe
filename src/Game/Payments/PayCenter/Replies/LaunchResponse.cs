namespace Corvella.Payments;

/// <summary>The reply to the launch of a payment without a form in the game.</summary>
public abstract class LaunchResponse : PayCenterResponse
{
    public LaunchData? data;
}
