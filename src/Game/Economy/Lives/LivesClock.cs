using Corvella.Engine;

namespace Corvella.Economy;

/// <summary>Lets lives come back while the game runs, whether or not a screen shows them.</summary>
public sealed class LivesClock : Component
{
    protected override void Update() => EnergyManager.instance.FollowClock();
}
