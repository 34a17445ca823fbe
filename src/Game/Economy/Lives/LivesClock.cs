using Corvella.Engine;

namespace Corvella.Economy;

/// <summary>Updates the player's lives while the game runs, even if no screen shows them.</summary>
public sealed class LivesClock : Component
{
    protected override void Update() => EnergyManager.instance.FollowClock();
}
