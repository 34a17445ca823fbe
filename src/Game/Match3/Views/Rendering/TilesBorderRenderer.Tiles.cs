using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

public sealed partial class TilesBorderRenderer
{
    /// <summary>
    /// Draws a tile that ends inside the outline, with a notch where only a diagonal neighbour is missing.
    /// </summary>
    private void DrawInsetTile(Vector2 cell, SlotSurroundings empty)
    {
        bool isNotched =
            IsNotch(empty.Up, empty.Left, empty.UpLeft)
            || IsNotch(empty.Up, empty.Right, empty.UpRight)
            || IsNotch(empty.Down, empty.Left, empty.DownLeft)
            || IsNotch(empty.Down, empty.Right, empty.DownRight);
        float inset = borderOffset;
        float far = slotSize - inset;
        if (!isNotched)
        {
            float left = empty.Left ? inset : 0;
            float bottom = empty.Down ? inset : 0;
            float right = empty.Right ? far : slotSize;
            float top = empty.Up ? far : slotSize;
            DrawPart(cell, left, bottom, right - left, top - bottom);
            return;
        }

        float inner = slotSize - (2 * inset);
        DrawPartIf(!empty.Left, cell, 0, inset, inset, inner);
        DrawPartIf(!empty.Right, cell, far, inset, inset, inner);
        DrawPartIf(!empty.Up, cell, inset, far, inner, inset);
        DrawPartIf(!empty.Down, cell, inset, 0, inner, inset);
        DrawPartIf(IsCornerFull(empty.Up, empty.Left, empty.UpLeft), cell, 0, far, inset, inset);
        DrawPartIf(IsCornerFull(empty.Down, empty.Left, empty.DownLeft), cell, 0, 0, inset, inset);
        DrawPartIf(IsCornerFull(empty.Up, empty.Right, empty.UpRight), cell, far, far, inset, inset);
        DrawPartIf(IsCornerFull(empty.Down, empty.Right, empty.DownRight), cell, far, 0, inset, inset);
        DrawPart(cell, inset, inset, inner, inner);
    }

    private static bool IsNotch(bool isSideEmpty, bool isOtherSideEmpty, bool isDiagonalEmpty) =>
        isDiagonalEmpty && !isSideEmpty && !isOtherSideEmpty;

    private static bool IsCornerFull(bool isSideEmpty, bool isOtherSideEmpty, bool isDiagonalEmpty) =>
        !isSideEmpty && !isOtherSideEmpty && !isDiagonalEmpty;

    private void DrawPartIf(bool isDrawn, Vector2 cell, float x, float y, float width, float height)
    {
        if (isDrawn)
        {
            DrawPart(cell, x, y, width, height);
        }
    }

    /// <summary>Draws a part of the cell, with the same part of the tile's picture.</summary>
    private void DrawPart(Vector2 cell, float x, float y, float width, float height) =>
        DrawRectangle(
            new Rect(cell.X + x, cell.Y + y, width, height),
            new Rect(x / slotSize, y / slotSize, width / slotSize, height / slotSize)
        );
}
