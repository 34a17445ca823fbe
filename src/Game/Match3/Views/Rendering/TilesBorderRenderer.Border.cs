using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

public sealed partial class TilesBorderRenderer
{
    private void DrawEdges(Vector2 cell, SlotSurroundings empty)
    {
        float size = borderSize;
        float inwards = borderOffset;
        if (empty.Left)
        {
            float from = EdgeStart(cell.Y, empty.Down, empty.DownLeft);
            float to = EdgeEnd(cell.Y, empty.Up, empty.UpLeft);
            DrawUpright(cell.X - size + inwards, from, to, u: 0);
        }

        if (empty.Right)
        {
            float from = EdgeStart(cell.Y, empty.Down, empty.DownRight);
            float to = EdgeEnd(cell.Y, empty.Up, empty.UpRight);
            DrawUpright(cell.X + slotSize - inwards, from, to, u: 0.75f);
        }

        if (empty.Down)
        {
            float from = EdgeStart(cell.X, empty.Left, empty.DownLeft);
            float to = EdgeEnd(cell.X, empty.Right, empty.DownRight);
            DrawLevel(cell.Y - size + inwards, from, to, v: 0);
        }

        if (empty.Up)
        {
            float from = EdgeStart(cell.X, empty.Left, empty.UpLeft);
            float to = EdgeEnd(cell.X, empty.Right, empty.UpRight);
            DrawLevel(cell.Y + slotSize - inwards, from, to, v: 0.75f);
        }
    }

    private void DrawUpright(float x, float from, float to, float u)
    {
        float length = LengthInPicture(to - from);
        DrawRectangle(new Rect(x, from, borderSize, to - from), new Rect(u, (1 - length) / 2, 0.25f, length));
    }

    private void DrawLevel(float y, float from, float to, float v)
    {
        float length = LengthInPicture(to - from);
        DrawRectangle(new Rect(from, y, to - from, borderSize), new Rect((1 - length) / 2, v, length, 0.25f));
    }

    /// <summary>
    /// The share of the picture that an edge of this length shows. The straight edge in the picture is half as long as
    /// the picture.
    /// </summary>
    private float LengthInPicture(float length) => isSqueezed ? 0.5f : Math.Min(0.5f, length / borderSize / 4);

    /// <summary>
    /// Where an edge begins: at the cell's corner, or after the inner corner that a neighbour makes there.
    /// </summary>
    private float EdgeStart(float cell, bool isSideEmpty, bool isDiagonalEmpty)
    {
        if (HasInnerCorner(isSideEmpty, isDiagonalEmpty))
        {
            return cell + borderSize - borderOffset;
        }

        return isSideEmpty ? cell + borderOffset : cell;
    }

    private float EdgeEnd(float cell, bool isSideEmpty, bool isDiagonalEmpty)
    {
        float end = cell + slotSize;
        if (HasInnerCorner(isSideEmpty, isDiagonalEmpty))
        {
            return end - borderSize + borderOffset;
        }

        return isSideEmpty ? end - borderOffset : end;
    }

    private bool HasInnerCorner(bool isSideEmpty, bool isDiagonalEmpty) =>
        !isDiagonalEmpty && !(dontConnectDiagonalSlots && isSideEmpty);

    /// <summary>
    /// Draws the inner corners at the cell's upper side. The diagonal neighbours below draw those at its lower side.
    /// </summary>
    private void DrawInnerCorners(Vector2 cell, SlotSurroundings empty)
    {
        float top = cell.Y + slotSize;
        float right = cell.X + slotSize;
        float size = borderSize;
        if (!empty.UpLeft)
        {
            DrawCorner(IsInner(empty.Up, empty.Left), cell.X, top, -1, -1, 0.25f, 0.25f);
            DrawCorner(IsInner(empty.Left, empty.Up), cell.X - size, top - size, 1, 1, 0.5f, 0.5f);
        }

        if (!empty.UpRight)
        {
            DrawCorner(IsInner(empty.Right, empty.Up), right, top - size, -1, 1, 0.25f, 0.5f);
            DrawCorner(IsInner(empty.Up, empty.Right), right - size, top, 1, -1, 0.5f, 0.25f);
        }
    }

    private bool IsInner(bool isSideEmpty, bool isOtherSideEmpty) =>
        isSideEmpty && !(dontConnectDiagonalSlots && isOtherSideEmpty);

    private void DrawOuterCorners(Vector2 cell, SlotSurroundings empty)
    {
        float top = cell.Y + slotSize;
        float right = cell.X + slotSize;
        float left = cell.X - borderSize;
        float bottom = cell.Y - borderSize;
        DrawCorner(IsOuter(empty.Left && empty.Up, empty.UpLeft), left, top, 1, -1, 0, 0.75f);
        DrawCorner(IsOuter(empty.Right && empty.Up, empty.UpRight), right, top, -1, -1, 0.75f, 0.75f);
        DrawCorner(IsOuter(empty.Left && empty.Down, empty.DownLeft), left, bottom, 1, 1, 0, 0);
        DrawCorner(IsOuter(empty.Right && empty.Down, empty.DownRight), right, bottom, -1, 1, 0.75f, 0);
    }

    private bool IsOuter(bool areSidesEmpty, bool isDiagonalEmpty) =>
        areSidesEmpty && (isDiagonalEmpty || dontConnectDiagonalSlots);

    /// <summary>
    /// Draws a corner at (x, y), moved by <see cref="borderOffset"/> in the direction of the shift. It shows the part
    /// of the picture that begins at (u, v).
    /// </summary>
    private void DrawCorner(bool isDrawn, float x, float y, int shiftX, int shiftY, float u, float v)
    {
        if (isDrawn)
        {
            DrawRectangle(
                new Rect(x + (shiftX * borderOffset), y + (shiftY * borderOffset), borderSize, borderSize),
                new Rect(u, v, 0.25f, 0.25f)
            );
        }
    }
}
