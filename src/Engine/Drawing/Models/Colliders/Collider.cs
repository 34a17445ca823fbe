using System.Numerics;

namespace Corvella.Engine;

/// <summary>A shape that rays can hit. <see cref="Cast(Ray, SceneObject)"/> tests only running colliders.</summary>
public abstract class Collider : Component
{
    /// <summary>Returns the nearest hit of a ray with the colliders on an object and below it, or null.</summary>
    public static RayHit? Cast(Ray ray, SceneObject root)
    {
        RayHit? nearest = null;
        Cast(ray, root, ref nearest);
        return nearest;
    }

    /// <summary>Returns the distance at which a ray hits this shape, running or not; null if it misses.</summary>
    public float? Hit(Ray ray)
    {
        if (!Matrix4x4.Invert(Object.WorldMatrix, out Matrix4x4 toLocal))
        {
            return null;
        }

        Vector3 origin = Vector3.Transform(ray.Origin, toLocal);

        // Not normalized, so that distances stay the same as in the world.
        Vector3 direction = Vector3.TransformNormal(ray.Direction, toLocal);
        return HitLocal(new Ray(origin, direction));
    }

    /// <summary>Creates the same shape for another object.</summary>
    public abstract Collider Copy();

    /// <summary>
    /// Returns the distance at which a ray hits the shape, in lengths of the ray's direction, or null. The ray is in
    /// the object's space.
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

            float nearestDistance = nearest?.Distance ?? float.PositiveInfinity;
            if (collider.Hit(ray) is { } distance && distance < nearestDistance)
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
