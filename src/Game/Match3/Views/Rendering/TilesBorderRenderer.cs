using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// Draws a group of cells: a border around its outline, or a tile on each cell. The border's picture is a grid of four
/// by four parts: a frame, and in its middle the four inner corners.
/// </summary>
public sealed partial class TilesBorderRenderer : QuadMeshRenderer
{
    /// <summary>Whether cells that touch only at a corner are drawn apart.</summary>
    public bool dontConnectDiagonalSlots { get; init; }
    public float slotSize { get; set; } = 1;

    /// <summary>The border's width.</summary>
    public float borderSize { get; init; } = 0.25f;

    /// <summary>How far the border lies inside the outline.</summary>
    public float borderOffset { get; init; }

    /// <summary>
    /// Whether short edges show the picture's whole edge, squeezed. Otherwise they show as much of it as fits, which
    /// keeps plain lines sharp.
    /// </summary>
    public bool isSqueezed { get; init; } = true;

    /// <summary>The border's tint at the bottom of the grid. It fades to white at the top.</summary>
    public Color footColor { get; init; } = Color.White;

    public void ShowBorderOnLevel(LevelDefinition level) =>
        ShowBorderOnLevel(new LevelDefinitionTilesSlotsProvider(level));

    public void ShowBorderOnLevel(TilesSlotsProvider provider)
    {
        InitBuffers(4 * provider.MaxSlots);
        Vector2 start = provider.StartPosition(slotSize);
        List<TilesSlotsProvider.Slot> slots = provider.GetAllSlots();
        for (int i = 0; i < slots.Count; i++)
        {
            if (slots[i].isOccupied)
            {
                Vector2 corner = CornerOf(slots[i], start);
                SlotSurroundings empty = SlotSurroundings.Of(provider, slots[i].position);
                DrawEdges(corner, empty);
                DrawInnerCorners(corner, empty);
                DrawOuterCorners(corner, empty);
            }
        }

        if (footColor != Color.White)
        {
            Shade(start.Y);
        }
    }

    public void ShowSlotsOnLevel(LevelDefinition level) =>
        ShowSlotsOnLevel(new LevelDefinitionTilesSlotsProvider(level));

    public void ShowSlotsOnLevel(TilesSlotsProvider provider)
    {
        InitBuffers(provider.MaxSlots);
        Vector2 start = provider.StartPosition(slotSize);
        List<TilesSlotsProvider.Slot> slots = provider.GetAllSlots();
        for (int i = 0; i < slots.Count; i++)
        {
            if (!slots[i].isOccupied)
            {
                continue;
            }

            Vector2 corner = CornerOf(slots[i], start);
            if (dontConnectDiagonalSlots)
            {
                DrawInsetTile(corner, SlotSurroundings.Of(provider, slots[i].position));
            }
            else
            {
                DrawRectangle(new Rect(corner.X, corner.Y, slotSize, slotSize), new Rect(0, 0, 1, 1));
            }
        }
    }

    /// <summary>Tints the border as if light fell on it from above.</summary>
    private void Shade(float bottom)
    {
        float gridHeight = -2 * bottom; // The middle of the grid is at zero.
        for (int i = 0; i < mesh.Vertices.Count; i++)
        {
            float height = Math.Clamp((mesh.Vertices[i].Y - bottom) / gridHeight, 0, 1);
            mesh.Colors.Add(Color.Lerp(footColor, Color.White, height));
        }
    }

    private Vector2 CornerOf(TilesSlotsProvider.Slot slot, Vector2 start) =>
        start + (new Vector2(slot.position.x, slot.position.y) * slotSize);
}
