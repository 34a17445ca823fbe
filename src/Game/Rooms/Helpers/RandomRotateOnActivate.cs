using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>Turns its object at random when it appears. The game doesn't use it: its pictures don't turn.</summary>
public sealed class RandomRotateOnActivate : Component
{
    public Vector3 rotationAxis { get; init; } = Vector3.UnitZ;

    public float minRotation { get; init; }

    public float maxRotation { get; init; }

    protected override void OnEnable() =>
        Object.LocalRotation = LeftHanded.AngleAxis(AnimRandom.Range(minRotation, maxRotation), rotationAxis);
}
