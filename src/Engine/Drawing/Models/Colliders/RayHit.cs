using System.Numerics;

namespace Corvella.Engine;

/// <summary>Where in the world a ray meets a collider, and how far from its start.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, float Distance);
