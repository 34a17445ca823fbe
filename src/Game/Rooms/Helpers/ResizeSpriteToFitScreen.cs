using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>
/// Unused: stretches its sprite over the whole screen. The background of rooms is the <see cref="Landscape"/>.
/// </summary>
public sealed class ResizeSpriteToFitScreen : Component
{
    protected override void OnEnable()
    {
        SpriteRenderer? renderer = Object.Get<SpriteRenderer>();
        if (renderer?.Sprite is null)
        {
            return;
        }

        if (Camera.Main is { } camera)
        {
            Vector2 viewSize = new Vector2(camera.Aspect, 1) * 2 * camera.OrthographicSize;
            Object.LocalScale = new Vector3(viewSize / renderer.Bounds.Size, 1);
        }
        else
        {
            Object.LocalScale = Vector3.One;
        }
    }
}
