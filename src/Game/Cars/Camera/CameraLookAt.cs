using System.Numerics;
using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>
/// Turns its object like a camera that looks at another object. The game doesn't use it: <see cref="CarCamera"/> turns
/// its own camera.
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
