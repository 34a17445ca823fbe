using System.Numerics;

namespace Corvella.Engine;

/// <summary>
/// A shape that rays can hit. <see cref="Cast(Ray, SceneObject)"/> finds it only while it is running.
/// </summary>
public abstract class Collider : Component
{
    /// <summary>Returns the nearest hit of a ray with the colliders on an object and below it, or null.</summary>
    public static RayHit? Cast(Ray ray, SceneObject root)
    {
        RayHit? nearest = null;
        Cast(ray, root, ref nearest);
        return nearest;
    }

    /// <summary>
    /// Returns the distance at which a ray hits this shape, or null. It doesn't matter whether the collider is running.
    /// </summary>
    public float? Hit(Ray ray) =>
        Matrix4x4.Invert(Object.WorldMatrix, out Matrix4x4 toLocal)
            ? HitLocal(new Ray(Vector3.Transform(ray.Origin, toLocal), Vector3.TransformNormal(ray.Direction, toLocal)))
            : null;

    /// <summary>Creates the same shape for another object.</summary>
    public abstract Collider Copy();

    /// <summary>
    /// Returns the distance at which a ray hits the shape, or null. The ray is in the object's space. The length of its
    /// direction is chosen so that distances are those in the world.
    /// </summary>
    protected abstract float? HitLocal(Ray ray);

    private static void Cast(Ray ray, SceneObject sceneObject, ref RayHit? nearest)
    {
        if (!sceneObject.ActiveInTree)
        {
            return;
        }

        for (int i = 0; i < sceneObject.Components.Count; i++)
        {
            if (sceneObject.Components[i] is not Collider { IsRunning: true } collider)
            {
                continue;
            }

            if (collider.Hit(ray) is { } distance && distance < (nearest?.Distance ?? float.PositiveInfinity))
            {
                nearest = new RayHit(collider, ray.At(distance), distance);
            }
        }

        foreach (SceneObject child in sceneObject.ChildList)
        {
            Cast(ray, child, ref nearest);
        }
    }
}
