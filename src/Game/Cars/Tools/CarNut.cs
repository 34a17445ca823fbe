using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>A nut that turns while it moves in or out. Its head is at the top of the model.</summary>
public sealed class CarNut : Component
{
    /// <summary>The child that turns.</summary>
    public required SceneObject screwInTransform { get; init; }

    public required SceneObject tailTransfrom { get; init; }

    public required SceneObject headTransfrom { get; init; }

    /// <summary>How many times the nut turns while it moves by its own length.</summary>
    public float rotationsTillLength { get; init; } = 20;

    public float nutSize => Vector3.Distance(headTransfrom.WorldPosition, tailTransfrom.WorldPosition);

    public void Init() => screwInTransform.LocalRotation = Quaternion.Identity;

    /// <summary>Points the nut's head along the rotation's z axis.</summary>
    public void SetRotation(Quaternion rotation) =>
        Object.WorldRotation = rotation * LeftHanded.Euler(new Vector3(0, 90, 90));

    /// <summary>
    /// Moves the nut between two positions, and turns it. The progress <paramref name="n"/> is from 0 to 1.
    /// </summary>
    public void SetRotateIn(Vector3 from, Vector3 to, float n)
    {
        float progress = Math.Clamp(n, 0, 1);
        float turnsAtEnd = nutSize > 0 ? Vector3.Distance(from, to) / nutSize * rotationsTillLength : 0;
        screwInTransform.LocalRotation = LeftHanded.AngleAxis(progress * turnsAtEnd * 360, Vector3.UnitY);
        Object.WorldPosition = Vector3.Lerp(from, to, progress);
    }

    public IEnumerator DoRotateIn(Vector3 from, Vector3 to, float duration) =>
        Tween.Over(duration, t => SetRotateIn(from, to, t));
}
