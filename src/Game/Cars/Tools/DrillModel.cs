using System.Numerics;
using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>The drill in the scene, seen while it turns a nut. It is modelled pointing along z, grip down.</summary>
public sealed class DrillModel : Component
{
    private const float DegreesASecond = 1100;

    /// <summary>The bit.</summary>
    public required SceneObject turnerTransform { get; init; }

    /// <summary>The grip hangs down; on an upright nut it is turned to the car's front, where there is room for it.</summary>
    public static Quaternion Pointing(Vector3 direction) =>
        LeftHanded.LookRotation(direction, MathF.Abs(direction.Y) > 0.99f ? -Vector3.UnitZ : Vector3.UnitY);

    public void Show(Vector3 position, Quaternion rotation)
    {
        SetActive(true);
        Object.WorldPosition = position;
        Object.WorldRotation = rotation;
    }

    public void SetActive(bool active) => Object.SetActive(active);

    public void Hide() => SetActive(false);

    protected override void Update() => turnerTransform.LocalAngle += DegreesASecond * Host.Current.Clock.Delta;
}
