using System.Numerics;

namespace VxMatch3;

/// <summary>Answers which cells of a grid are to be drawn as tiles, borders or outlines.</summary>
public class TilesSlotsProvider
{
    /// <summary>How many cells a mesh makes room for.</summary>
    public virtual int MaxSlots => 100;

    /// <summary>The lower left corner of the grid.</summary>
    public virtual Vector2 StartPosition(float slotSize) => Vector2.Zero;

    /// <summary>Answers for any position, also outside the grid.</summary>
    public virtual Slot GetSlot(IntVector2 position) => default;

    public virtual List<Slot> GetAllSlots() => [];

    /// <summary>The start that puts the middle of a grid at zero.</summary>
    protected static Vector2 CenteredStart(IntVector2 size, float slotSize) =>
        new Vector2(-size.x, -size.y) * (slotSize * 0.5f);

    /// <summary>A cell of the grid.</summary>
    public readonly record struct Slot(IntVector2 position, bool isOccupied)
    {
        public bool isEmpty => !isOccupied;
    }
}
