using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>Turns a sky by one degree a second. The game doesn't use it: its sky is painted.</summary>
public sealed class RotateY : Component
{
    protected override void Update() =>
        Object.WorldRotation = Quaternion.Normalize(
            LeftHanded.AngleAxis(Host.Current.Clock.Delta, Vector3.UnitY) * Object.WorldRotation
        );
}
