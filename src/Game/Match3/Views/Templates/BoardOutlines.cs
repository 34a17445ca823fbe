using System.Numerics;
using Corvella.Engine;
using static VxMatch3.BorderTilemap.TilePiece.ConditionEnum;
using Condition = VxMatch3.BorderTilemap.TilePiece.Condition;
using ConditionEnum = VxMatch3.BorderTilemap.TilePiece.ConditionEnum;
using DrawableRect = VxMatch3.BorderTilemap.TilePiece.DrawableRect;

namespace VxMatch3;

/// <summary>
/// Creates outlines from pictures of five tiles side by side. Each quarter of a cell shows the same quarter of the tile
/// that fits the neighbouring cells.
/// </summary>
internal static class BoardOutlines
{
    private const int TileCount = 5;

    /// <summary>
    /// The part of a tile that is left out at each edge, so that the next tile isn't visible as a thin line.
    /// </summary>
    private const float Seam = 0.01f;

    private const float HalfTile = 0.5f - Seam;

    public static BorderTilemap Create(string picture) =>
        new()
        {
            material = new Material { Sprite = BoardPictures.Get(picture) },
            uvSize = new Vector2(1f / TileCount, 1),
            tiles =
            [
                Tile(0, horizontal: Empty, vertical: Empty), // An outer corner.
                Tile(1, horizontal: Empty, vertical: Full), // A vertical edge.
                Tile(2, horizontal: Full, vertical: Empty), // A horizontal edge.
                Tile(3, horizontal: Full, vertical: Full, diagonal: Empty), // An inner corner.
                Tile(4, horizontal: Full, vertical: Full, diagonal: Full), // The inside.
            ],
        };

    /// <param name="horizontal">What the left or right neighbour must be.</param>
    /// <param name="vertical">What the upper or lower neighbour must be.</param>
    /// <param name="diagonal">What the diagonal neighbour must be; null if it doesn't matter.</param>
    private static BorderTilemap.TilePiece Tile(
        int index,
        ConditionEnum horizontal,
        ConditionEnum vertical,
        ConditionEnum? diagonal = null
    )
    {
        List<BorderTilemap.TilePiece.PositionDefinition> quarters = [];
        for (int x = 0; x < 2; x++)
        {
            for (int y = 0; y < 2; y++)
            {
                // A quarter depends on the neighbours on its own side of the cell.
                int sideX = x == 0 ? -1 : 1;
                int sideY = y == 0 ? -1 : 1;
                List<Condition> conditions =
                [
                    new(new IntVector2(sideX, 0), horizontal),
                    new(new IntVector2(0, sideY), vertical),
                ];
                if (diagonal is { } diagonalState)
                {
                    conditions.Add(new(new IntVector2(sideX, sideY), diagonalState));
                }

                quarters.Add(
                    new()
                    {
                        position = BorderTilemap.TilePositionFromOffset(new IntVector2(x, y)),
                        conditions = conditions,
                        drawableRects = [Quarter(index, x, y)],
                    }
                );
            }
        }

        return new BorderTilemap.TilePiece { positions = quarters, rowColumnInTileMap = new IntVector2(index, 0) };
    }

    private static DrawableRect Quarter(int tile, int x, int y)
    {
        // In cells, from the middle of the drawn cell.
        Rect inCell = new((x - 1) * 0.5f, (y - 1) * 0.5f, 0.5f, 0.5f);

        // In tiles, from the lower left of the picture.
        float left = tile + Seam + (x * HalfTile);
        float bottom = Seam + (y * HalfTile);
        Rect inPicture = new(left / TileCount, bottom, HalfTile / TileCount, HalfTile);
        return new DrawableRect(inCell, inPicture);
    }
}
