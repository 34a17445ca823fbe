using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>The view of a seeking missile and its trail.</summary>
public sealed class SeekingMissileBehaviour : FlyingViewBehaviour
{
    public TrailRenderer? trailRenderer { get; init; }
    public SpriteSortingSettings sortingLayer { get; init; } = new();

    /// <summary>Holds the carried powerup upright under the missile.</summary>
    public SceneObject? sling { get; init; }

    public SpriteRenderer? load { get; init; }

    public void Carry(ChipType powerup)
    {
        load?.Sprite = Match3Settings.instance.PictureOfGoal(powerup, ItemColor.Unknown);
        sling?.SetActive(true);
    }

    /// <summary>
    /// Raises the carried powerup to the missile on the last cell's length, so that both land in the same place.
    /// </summary>
    public void Approach(Vector3 target) =>
        sling?.LocalPosition = Vector3.UnitY * (0.8f * Math.Max(1 - Vector3.Distance(localPosition, target), 0));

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
