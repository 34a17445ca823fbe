using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>A nut that spins as it travels into its seat or out of it. It is modelled with its head up.</summary>
public sealed class CarNut : Component
{
    public required SceneObject screwInTransform { get; init; }

    public required SceneObject tailTransfrom { get; init; }

    public required SceneObject headTransfrom { get; init; }

    /// <summary>Whole turns on a way as long as the nut.</summary>
    public float rotationsTillLength { get; init; } = 20;

    public float nutSize => Vector3.Distance(headTransfrom.WorldPosition, tailTransfrom.WorldPosition);

    public void Init() => screwInTransform.LocalRotation = Quaternion.Identity;

    /// <summary>Lets its head point where the rotation looks.</summary>
    public void SetRotation(Quaternion rotation) =>
        Object.WorldRotation = rotation * LeftHanded.Euler(new Vector3(0, 90, 90));

    /// <summary>Places it at the share n of its way.</summary>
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
