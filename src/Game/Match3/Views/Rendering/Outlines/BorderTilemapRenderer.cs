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
        InitBuffers(4 * provider.MaxSlots);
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

    /// <summary>Draws one quarter of every cell.</summary>
    private void DrawQuarters(
        TilesSlotsProvider provider,
        List<TilesSlotsProvider.Slot> slots,
        Vector2 start,
        IntVector2 quarter
    )
    {
        List<BorderTilemap.SortedTilePiece> candidates = tilemap.SortedTilesForTilePosition(
            BorderTilemap.TilePositionFromOffset(quarter)
        );
        for (int i = 0; i < slots.Count; i++)
        {
            if (slots[i].isOccupied && Choose(candidates, provider, slots[i].position) is { } chosen)
            {
                Vector2 cell = start + (new Vector2(slots[i].position.x, slots[i].position.y) * slotSize);
                Draw(chosen, cell, quarter);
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

    private void Draw(BorderTilemap.SortedTilePiece chosen, Vector2 cell, IntVector2 quarter)
    {
        IReadOnlyList<BorderTilemap.TilePiece.DrawableRect> rects = chosen.positionDefinition.drawableRects;
        for (int i = 0; i < rects.Count; i++)
        {
            Rect local = rects[i].localImageRect;
            DrawRectangle(
                new Rect(
                    cell.X + ((0.5f + local.Left) * slotSize),
                    cell.Y + ((0.5f + local.Bottom) * slotSize),
                    local.Width * slotSize,
                    local.Height * slotSize
                ),
                rects[i].uvRect
            );
        }

        if (rects.Count == 0)
        {
            float half = slotSize / 2;
            DrawRectangle(
                new Rect(cell.X + (quarter.x * half), cell.Y + (quarter.y * half), half, half),
                Inset(chosen.tilePiece.UvRect(tilemap))
            );
        }
    }

    /// <summary>Leaves out the picture's edge, where its neighbours in the atlas would show.</summary>
    private static Rect Inset(Rect uv) =>
        new(uv.Left + (uv.Width * 0.01f), uv.Bottom + (uv.Height * 0.01f), uv.Width * 0.98f, uv.Height * 0.98f);
}
