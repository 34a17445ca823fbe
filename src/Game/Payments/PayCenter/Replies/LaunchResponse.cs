namespace Corvella.Payments;

/// <summary>The reply to a launch that asks nothing of the player in the game itself.</summary>
public abstract class LaunchResponse : PayCenterResponse
{
    public LaunchData? data;
}
