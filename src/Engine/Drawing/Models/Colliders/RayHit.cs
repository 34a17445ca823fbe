using System.Numerics;

namespace Corvella.Engine;

/// <summary>The point in the world where a ray hits a collider, and its distance from the origin.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, float Distance);
