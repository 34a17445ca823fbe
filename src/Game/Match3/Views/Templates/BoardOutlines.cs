using System.Numerics;
using Corvella.Engine;
using Condition = VxMatch3.BorderTilemap.TilePiece.Condition;
using ConditionEnum = VxMatch3.BorderTilemap.TilePiece.ConditionEnum;
using DrawableRect = VxMatch3.BorderTilemap.TilePiece.DrawableRect;

namespace VxMatch3;

/// <summary>
/// Creates outlines from a picture of five cells side by side: outer corners, upright edges, level edges, inner
/// corners, and the inside. Each quarter of a cell on the board shows the same quarter of the cell in the picture that
/// fits its neighbours.
/// </summary>
internal static class BoardOutlines
{
    private const int Cells = 5;

    /// <summary>
    /// The share of a cell that is left out at its edges, where the next cell of the picture would show as a thin line.
    /// </summary>
    private const float Seam = 0.01f;

    private const float Half = 0.5f - Seam;

    public static BorderTilemap Create(string picture) =>
        new()
        {
            material = new Material { Sprite = BoardPictures.Get(picture) },
            uvSize = new Vector2(1f / Cells, 1),
            tiles =
            [
                Piece(0, ConditionEnum.Empty, ConditionEnum.Empty),
                Piece(1, ConditionEnum.Empty, ConditionEnum.Full),
                Piece(2, ConditionEnum.Full, ConditionEnum.Empty),
                Piece(3, ConditionEnum.Full, ConditionEnum.Full, ConditionEnum.Empty),
                Piece(4, ConditionEnum.Full, ConditionEnum.Full, ConditionEnum.Full),
            ],
        };

    /// <param name="cell">The cell of the picture, from 0 to 4.</param>
    /// <param name="beside">What the neighbour to the left or right must be.</param>
    /// <param name="above">What the neighbour above or below must be.</param>
    /// <param name="across">What the diagonal neighbour must be; null if it doesn't matter.</param>
    private static BorderTilemap.TilePiece Piece(
        int cell,
        ConditionEnum beside,
        ConditionEnum above,
        ConditionEnum? across = null
    )
    {
        List<BorderTilemap.TilePiece.PositionDefinition> positions = [];
        for (int x = 0; x < 2; x++)
        {
            for (int y = 0; y < 2; y++)
            {
                IntVector2 outwards = new((x * 2) - 1, (y * 2) - 1);
                List<Condition> conditions =
                [
                    new(new IntVector2(outwards.x, 0), beside),
                    new(new IntVector2(0, outwards.y), above),
                ];
                if (across is { } corner)
                {
                    conditions.Add(new(outwards, corner));
                }

                positions.Add(
                    new()
                    {
                        position = BorderTilemap.TilePositionFromOffset(new IntVector2(x, y)),
                        conditions = conditions,
                        drawableRects = [Quarter(cell, x, y)],
                    }
                );
            }
        }

        return new BorderTilemap.TilePiece { positions = positions, rowColumnInTileMap = new IntVector2(cell, 0) };
    }

    private static DrawableRect Quarter(int cell, int x, int y) =>
        new(
            new Rect((x - 1) * 0.5f, (y - 1) * 0.5f, 0.5f, 0.5f),
            new Rect((cell + Seam + (x * Half)) / Cells, Seam + (y * Half), Half / Cells, Half)
        );
}
