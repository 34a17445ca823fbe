using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>Unused: sets the opacity of several sprites. Screens use `CanvasGroup`.</summary>
public sealed class SpriteGroup : Component
{
    public List<SpriteRenderer> sprites { get; init; } = [];

    public float alphaValue { get; set; } = 1;

    protected override void LateUpdate()
    {
        foreach (SpriteRenderer sprite in sprites)
        {
            sprite.Color = sprite.Color.WithAlpha(alphaValue);
        }
    }
}
