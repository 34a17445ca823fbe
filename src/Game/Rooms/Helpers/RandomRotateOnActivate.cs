using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>Unused: turns its object by a random angle whenever the object appears.</summary>
public sealed class RandomRotateOnActivate : Component
{
    public Vector3 rotationAxis { get; init; } = Vector3.UnitZ;

    public float minRotation { get; init; }

    public float maxRotation { get; init; }

    protected override void OnEnable() =>
        Object.LocalRotation = LeftHanded.AngleAxis(AnimRandom.Range(minRotation, maxRotation), rotationAxis);
}
