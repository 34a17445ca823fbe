namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>A monster that eats pieces of one colour, anchored at its top-left cell.</summary>
    public sealed class MonsterElement
    {
        public IntVector2 position;
        public IntVector2 size;
        public ItemColor itemColor;
        public int numberToCollect;

        public IntVector2 oppositeCornerPosition => position + new IntVector2(size.x - 1, -(size.y - 1));

        public bool ContainsPosition(IntVector2 p) => IsBetweenCorners(p, position, oppositeCornerPosition);

        public MonsterElement Clone() => (MonsterElement)MemberwiseClone();
    }
}
