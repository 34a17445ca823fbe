using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>The picture of a seeking missile with its trail.</summary>
public sealed class SeekingMissileBehaviour : FlyingViewBehaviour
{
    public TrailRenderer? trailRenderer { get; init; }
    public SpriteSortingSettings sortingLayer { get; init; } = new();

    public void Init()
    {
        Object.SetActive(true);
        if (trailRenderer is not null)
        {
            sortingLayer.Set(trailRenderer);
        }
    }

    /// <summary>Turns the missile: its tail points along the given direction.</summary>
    public void SetDirection(Vector2 direction)
    {
        if (rotatorTransform is not null)
        {
            rotatorTransform.LocalRotation = Motion.Turn(
                float.RadiansToDegrees(MathF.Atan2(direction.X, -direction.Y))
            );
        }
    }

    public void ClearTrail() => trailRenderer?.Clear();
}
