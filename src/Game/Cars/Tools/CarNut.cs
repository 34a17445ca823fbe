using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>A nut that turns while it moves into its seat or out of it. Its head is at the top of the model.</summary>
public sealed class CarNut : Component
{
    public required SceneObject screwInTransform { get; init; }

    public required SceneObject tailTransfrom { get; init; }

    public required SceneObject headTransfrom { get; init; }

    /// <summary>How many times the nut turns while it moves by its own length.</summary>
    public float rotationsTillLength { get; init; } = 20;

    public float nutSize => Vector3.Distance(headTransfrom.WorldPosition, tailTransfrom.WorldPosition);

    public void Init() => screwInTransform.LocalRotation = Quaternion.Identity;

    /// <summary>Turns the nut's head to the rotation's z axis.</summary>
    public void SetRotation(Quaternion rotation) =>
        Object.WorldRotation = rotation * LeftHanded.Euler(new Vector3(0, 90, 90));

    /// <summary>Moves and turns the nut to the share <paramref name="n"/> of its way.</summary>
    public void SetRotateIn(Vector3 from, Vector3 to, float n)
    {
        n = Math.Clamp(n, 0, 1);
        float turns = nutSize > 0 ? Vector3.Distance(from, to) / nutSize * rotationsTillLength : 0;
        screwInTransform.LocalRotation = LeftHanded.AngleAxis(n * turns * 360, Vector3.UnitY);
        Object.WorldPosition = Vector3.Lerp(from, to, n);
    }

    public IEnumerator DoRotateIn(Vector3 from, Vector3 to, float duration) =>
        Tween.Over(duration, t => SetRotateIn(from, to, t));
}
