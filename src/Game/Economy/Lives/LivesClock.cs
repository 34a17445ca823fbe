using Corvella.Engine;

namespace Corvella.Economy;

/// <summary>Notes the lives that grow back while the game runs, even if no screen shows them.</summary>
public sealed class LivesClock : Component
{
    protected override void Update() => EnergyManager.instance.FollowClock();
}
