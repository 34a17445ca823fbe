using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <content>Draws tiles that end inside the outline.</content>
public sealed partial class TilesBorderRenderer
{
    /// <summary>
    /// Draws a tile with a gap beside empty neighbours. If only a diagonal neighbour is empty, the gap is a notch.
    /// </summary>
    private void DrawInsetTile(Vector2 cell, SlotSurroundings empty)
    {
        bool hasNotch =
            IsNotch(empty.Up, empty.Left, empty.UpLeft)
            || IsNotch(empty.Up, empty.Right, empty.UpRight)
            || IsNotch(empty.Down, empty.Left, empty.DownLeft)
            || IsNotch(empty.Down, empty.Right, empty.DownRight);
        if (hasNotch)
        {
            DrawNotchedTile(cell, empty);
            return;
        }

        float left = empty.Left ? borderOffset : 0;
        float bottom = empty.Down ? borderOffset : 0;
        float right = empty.Right ? slotSize - borderOffset : slotSize;
        float top = empty.Up ? slotSize - borderOffset : slotSize;
        DrawPart(cell, left, bottom, right - left, top - bottom);
    }

    /// <summary>Draws a tile in three by three parts. Parts beside an empty cell are left out.</summary>
    private void DrawNotchedTile(Vector2 cell, SlotSurroundings empty)
    {
        DrawPartIf(!empty.Left, cell, column: 0, row: 1);
        DrawPartIf(!empty.Right, cell, column: 2, row: 1);
        DrawPartIf(!empty.Up, cell, column: 1, row: 2);
        DrawPartIf(!empty.Down, cell, column: 1, row: 0);
        DrawPartIf(IsCornerFull(empty.Up, empty.Left, empty.UpLeft), cell, column: 0, row: 2);
        DrawPartIf(IsCornerFull(empty.Down, empty.Left, empty.DownLeft), cell, column: 0, row: 0);
        DrawPartIf(IsCornerFull(empty.Up, empty.Right, empty.UpRight), cell, column: 2, row: 2);
        DrawPartIf(IsCornerFull(empty.Down, empty.Right, empty.DownRight), cell, column: 2, row: 0);
        DrawPartIf(isDrawn: true, cell, column: 1, row: 1);
    }

    private static bool IsNotch(bool isSideEmpty, bool isOtherSideEmpty, bool isDiagonalEmpty) =>
        isDiagonalEmpty && !isSideEmpty && !isOtherSideEmpty;

    private static bool IsCornerFull(bool isSideEmpty, bool isOtherSideEmpty, bool isDiagonalEmpty) =>
        !isSideEmpty && !isOtherSideEmpty && !isDiagonalEmpty;

    private void DrawPartIf(bool isDrawn, Vector2 cell, int column, int row)
    {
        if (isDrawn)
        {
            DrawPart(cell, PartStart(column), PartStart(row), PartLength(column), PartLength(row));
        }
    }

    private float PartStart(int columnOrRow) =>
        columnOrRow switch
        {
            0 => 0,
            1 => borderOffset,
            _ => slotSize - borderOffset,
        };

    private float PartLength(int columnOrRow) => columnOrRow == 1 ? slotSize - (2 * borderOffset) : borderOffset;

    /// <summary>Draws a part of the cell with the same part of the tile's picture.</summary>
    private void DrawPart(Vector2 cell, float x, float y, float width, float height)
    {
        Rect part = new(cell.X + x, cell.Y + y, width, height);
        Rect partOfPicture = new(x / slotSize, y / slotSize, width / slotSize, height / slotSize);
        DrawRectangle(part, partOfPicture);
    }
}
