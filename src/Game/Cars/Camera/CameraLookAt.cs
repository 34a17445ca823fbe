using System.Numerics;
using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>Unused: turns its object like a camera that looks at another object.</summary>
public sealed class CameraLookAt : Component
{
    public SceneObject? lookAt { get; set; }

    protected override void Update()
    {
        if (lookAt.IsAlive())
        {
            Vector3 backward = Object.WorldPosition - lookAt.WorldPosition;
            Object.WorldRotation = LeftHanded.LookRotation(backward, Vector3.UnitY);
        }
    }
}
