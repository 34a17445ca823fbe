using System.Numerics;

namespace VxMatch3;

/// <summary>Tells renderers which cells of a grid to draw as a group of tiles or inside an outline.</summary>
public class TilesSlotsProvider
{
    /// <summary>The number of cells that a mesh reserves memory for.</summary>
    public virtual int MaxSlots => 100;

    /// <summary>The lower left corner of the grid.</summary>
    public virtual Vector2 StartPosition(float slotSize) => Vector2.Zero;

    /// <summary>Returns the cell at a position. Cells outside the grid are empty.</summary>
    public virtual Slot GetSlot(IntVector2 position) => default;

    public virtual List<Slot> GetAllSlots() => [];

    /// <summary>The lower left corner of a grid whose middle is at zero.</summary>
    protected static Vector2 CenteredStart(IntVector2 size, float slotSize) =>
        new Vector2(-size.x, -size.y) * (slotSize * 0.5f);

    /// <summary>A cell of the grid.</summary>
    public readonly record struct Slot(IntVector2 position, bool isOccupied)
    {
        public bool isEmpty => !isOccupied;
    }
}
