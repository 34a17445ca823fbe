using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// One straight strip of a conveyor belt. It can have a rim at either end, but the game's strips have none.
/// </summary>
public sealed class ConveyorBeltSegment : Component
{
    private const float RimWidth = 2;

    public required TiledSpriteRenderer tiledSegment { get; init; }
    public SpriteRenderer? start { get; init; }
    public SpriteRenderer? end { get; init; }

    public void Init(int numSlots, Vector2 slotSize)
    {
        // The strip begins at the lower edge of the first cell.
        float bottom = -slotSize.Y / 2;
        float length = numSlots * slotSize.Y;
        Rect strip = new(-slotSize.X / 2, bottom, slotSize.X, length);
        Rect repeatedPicture = new(0, 0, 1, numSlots);
        tiledSegment.ClearAndInit(rectangles: 1);
        tiledSegment.DrawRectangle(strip, repeatedPicture);

        SetScaleToMatch(start);
        SetScaleToMatch(end);
        SetHeight(start, bottom + HalfHeight(start));

        float topOfRim = length; // Half a cell above the strip.
        SetHeight(end, topOfRim - HalfHeight(end));
    }

    /// <param name="tile">How many cells the strip has moved.</param>
    public void SetTile(float tile) => tiledSegment.meshRenderer.Material.TextureOffset = new Vector2(0, -tile);

    public Color GetColor() => tiledSegment.meshRenderer.Material.Color;

    public void SetColor(Color color) => tiledSegment.meshRenderer.Material.Color = color;

    /// <summary>Scales a rim to <see cref="RimWidth"/>.</summary>
    public void SetScaleToMatch(SpriteRenderer? sprite)
    {
        if (sprite is { Bounds.Width: > 0 })
        {
            float scale = RimWidth / sprite.Bounds.Width;
            sprite.Object.LocalScale *= new Vector3(scale, scale, 1);
        }
    }

    private static float HalfHeight(SpriteRenderer? sprite) =>
        sprite is null ? 0 : sprite.Bounds.Height * sprite.Object.LocalScale.Y / 2;

    private static void SetHeight(SpriteRenderer? sprite, float y) =>
        sprite?.Object.LocalPosition = new Vector3(0, y, 0);
}
