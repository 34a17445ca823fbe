using System.Numerics;

namespace Corvella.Engine;

/// <summary>A shape that rays can hit, while it is enabled on an active object.</summary>
public abstract class Collider : Component
{
    /// <summary>The nearest collider along a ray, of those on an object and below it.</summary>
    public static RayHit? Cast(Ray ray, SceneObject root)
    {
        RayHit? nearest = null;
        Cast(ray, root, ref nearest);
        return nearest;
    }

    /// <summary>How far along a ray through the world this shape lies, running or not.</summary>
    public float? Hit(Ray ray) =>
        Matrix4x4.Invert(Object.WorldMatrix, out Matrix4x4 toLocal)
            ? HitLocal(new Ray(Vector3.Transform(ray.Origin, toLocal), Vector3.TransformNormal(ray.Direction, toLocal)))
            : null;

    /// <summary>The same shape for another object.</summary>
    public abstract Collider Copy();

    /// <summary>The ray is in the object's space; its direction keeps that space's scale, so that distances are the world's.</summary>
    protected abstract float? HitLocal(Ray ray);

    private static void Cast(Ray ray, SceneObject sceneObject, ref RayHit? nearest)
    {
        if (!sceneObject.ActiveInTree)
        {
            return;
        }

        for (int i = 0; i < sceneObject.Components.Count; i++)
        {
            if (
                sceneObject.Components[i] is Collider { IsRunning: true } collider
                && collider.Hit(ray) is { } distance
                && distance < (nearest?.Distance ?? float.PositiveInfinity)
            )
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
