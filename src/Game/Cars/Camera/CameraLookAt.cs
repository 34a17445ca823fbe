using System.Numerics;
using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>
/// Keeps its object turned towards another, the way a camera looks: along its negative z axis. The game doesn't use it:
/// <see cref="CarCamera"/> aims by itself.
/// </summary>
public sealed class CameraLookAt : Component
{
    public SceneObject? lookAt { get; set; }

    protected override void Update()
    {
        if (lookAt.IsAlive())
        {
            Object.WorldRotation = LeftHanded.LookRotation(Object.WorldPosition - lookAt.WorldPosition, Vector3.UnitY);
        }
    }
}
