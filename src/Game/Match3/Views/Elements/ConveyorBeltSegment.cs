using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// One straight strip of a conveyor belt. It can have a rim at either end, but the game's strips have none.
/// </summary>
public sealed class ConveyorBeltSegment : Component
{
    public required TiledSpriteRenderer tiledSegment { get; init; }
    public SpriteRenderer? start { get; init; }
    public SpriteRenderer? end { get; init; }

    public void Init(int numSlots, Vector2 slotSize)
    {
        float bottom = -slotSize.Y / 2;
        tiledSegment.ClearAndInit(1);
        tiledSegment.DrawRectangle(
            new Rect(-slotSize.X / 2, bottom, slotSize.X, numSlots * slotSize.Y),
            new Rect(0, 0, 1, numSlots)
        );
        SetScaleToMatch(start);
        SetScaleToMatch(end);
        PlaceAt(start, bottom + HalfHeight(start));
        PlaceAt(end, (slotSize.Y * numSlots) - HalfHeight(end));
    }

    public void SetTile(float tile) => tiledSegment.meshRenderer.Material.TextureOffset = new Vector2(0, -tile);

    public Color GetColor() => tiledSegment.meshRenderer.Material.Color;

    public void SetColor(Color color) => tiledSegment.meshRenderer.Material.Color = color;

    /// <summary>Scales a rim to a width of 2.</summary>
    public void SetScaleToMatch(SpriteRenderer? sprite)
    {
        if (sprite is { Bounds.Width: > 0 })
        {
            float scale = 2 / sprite.Bounds.Width;
            sprite.Object.LocalScale *= new Vector3(scale, scale, 1);
        }
    }

    private static float HalfHeight(SpriteRenderer? sprite) =>
        sprite is null ? 0 : sprite.Bounds.Height * sprite.Object.LocalScale.Y / 2;

    private static void PlaceAt(SpriteRenderer? sprite, float y) => sprite?.Object.LocalPosition = new Vector3(0, y, 0);
}
