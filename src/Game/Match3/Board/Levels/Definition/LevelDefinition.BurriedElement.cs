namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>A rectangular element hidden under the cells. Its position is that of the top-left cell.</summary>
    public sealed class BurriedElement
    {
        public IntVector2 position;
        public IntVector2 size;
        public Orientation orientation;

        /// <summary>The bottom-right cell; a horizontal element has its width and height exchanged.</summary>
        public IntVector2 oppositeCornerPosition =>
            orientation == Orientation.Vertical
                ? position + new IntVector2(size.x - 1, -(size.y - 1))
                : position + new IntVector2(size.y - 1, -(size.x - 1));

        public bool ContainsPosition(IntVector2 p) => IsBetweenCorners(p, position, oppositeCornerPosition);

        public BurriedElement Clone() => (BurriedElement)MemberwiseClone();
    }

    private static bool IsBetweenCorners(IntVector2 p, IntVector2 a, IntVector2 b) =>
        p.x >= Math.Min(a.x, b.x)
        && p.x <= Math.Max(a.x, b.x)
        && p.y >= Math.Min(a.y, b.y)
        && p.y <= Math.Max(a.y, b.y);
}
