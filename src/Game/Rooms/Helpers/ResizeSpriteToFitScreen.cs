using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>
/// Stretches its sprite over everything that the camera sees, each time that it is shown. The game doesn't use it: the
/// background of its rooms is the <see cref="Landscape"/>.
/// </summary>
public sealed class ResizeSpriteToFitScreen : Component
{
    protected override void OnEnable()
    {
        if (Object.Get<SpriteRenderer>() is not { Sprite: not null } picture)
        {
            return;
        }

        Object.LocalScale = Camera.Main is { } camera
            ? new Vector3(new Vector2(camera.Aspect, 1) * 2 * camera.OrthographicSize / picture.Bounds.Size, 1)
            : Vector3.One;
    }
}
