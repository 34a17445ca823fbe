using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Draws the outline of a group of cells from a set of pictures.</summary>
public sealed class BorderTilemapRenderer : QuadMeshRenderer
{
    public float slotSize { get; set; } = 1;
    public required BorderTilemap tilemap { get; init; }

    public void ShowBorder(TilesSlotsProvider provider)
    {
        InitBuffers(rectangles: 4 * provider.MaxSlots);
        meshRenderer.Material = tilemap.material;
        List<TilesSlotsProvider.Slot> slots = provider.GetAllSlots();
        Vector2 start = provider.StartPosition(slotSize);
        for (int x = 0; x < 2; x++)
        {
            for (int y = 0; y < 2; y++)
            {
                DrawQuarters(provider, slots, start, new IntVector2(x, y));
            }
        }
    }

    /// <summary>Draws the same quarter of every cell.</summary>
    private void DrawQuarters(
        TilesSlotsProvider provider,
        List<TilesSlotsProvider.Slot> slots,
        Vector2 start,
        IntVector2 quarter
    )
    {
        TilePosition position = BorderTilemap.TilePositionFromOffset(quarter);
        List<BorderTilemap.SortedTilePiece> candidates = tilemap.SortedTilesForTilePosition(position);
        for (int i = 0; i < slots.Count; i++)
        {
            if (slots[i].isOccupied && Choose(candidates, provider, slots[i].position) is { } chosen)
            {
                Vector2 lowerLeft = start + (new Vector2(slots[i].position.x, slots[i].position.y) * slotSize);
                Draw(chosen, lowerLeft, quarter);
            }
        }
    }

    private static BorderTilemap.SortedTilePiece? Choose(
        List<BorderTilemap.SortedTilePiece> candidates,
        TilesSlotsProvider provider,
        IntVector2 cell
    )
    {
        for (int i = 0; i < candidates.Count; i++)
        {
            if (candidates[i].positionDefinition.IsMet(provider, cell))
            {
                return candidates[i];
            }
        }

        return null;
    }

    private void Draw(BorderTilemap.SortedTilePiece chosen, Vector2 lowerLeft, IntVector2 quarter)
    {
        IReadOnlyList<BorderTilemap.TilePiece.DrawableRect> rects = chosen.positionDefinition.drawableRects;
        for (int i = 0; i < rects.Count; i++)
        {
            Rect fromMiddle = rects[i].localImageRect;
            float left = lowerLeft.X + ((0.5f + fromMiddle.Left) * slotSize);
            float bottom = lowerLeft.Y + ((0.5f + fromMiddle.Bottom) * slotSize);
            Rect frame = new(left, bottom, fromMiddle.Width * slotSize, fromMiddle.Height * slotSize);
            DrawRectangle(frame, rects[i].uvRect);
        }

        if (rects.Count == 0)
        {
            float half = slotSize / 2;
            Rect frame = new(lowerLeft.X + (quarter.x * half), lowerLeft.Y + (quarter.y * half), half, half);
            Rect wholePicture = chosen.tilePiece.UvRect(tilemap);
            DrawRectangle(frame, WithoutEdge(wholePicture));
        }
    }

    /// <summary>Leaves out the edge of a picture, where its neighbours in the atlas would be visible.</summary>
    private static Rect WithoutEdge(Rect uv)
    {
        const float Edge = 0.01f;
        const float Inside = 1 - (2 * Edge);
        return new(uv.Left + (uv.Width * Edge), uv.Bottom + (uv.Height * Edge), uv.Width * Inside, uv.Height * Inside);
    }
}
