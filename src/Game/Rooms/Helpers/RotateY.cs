using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>Unused: turns a sky slowly.</summary>
public sealed class RotateY : Component
{
    private const float DegreesPerSecond = 1;

    protected override void Update()
    {
        float degrees = DegreesPerSecond * Host.Current.Clock.Delta;
        Quaternion turn = LeftHanded.AngleAxis(degrees, Vector3.UnitY);
        Object.WorldRotation = Quaternion.Normalize(turn * Object.WorldRotation);
    }
}
