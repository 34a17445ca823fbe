namespace VxMatch3;

public sealed partial class Match3Goals
{
    /// <summary>A kind of item that goals collect. The colour only matters for plain pieces and monsters.</summary>
    public readonly record struct ChipTypeDef(ChipType chipType, ItemColor itemColor)
    {
        public static ChipTypeDef Create(Chip chip) => Create(chip.chipType, chip.itemColor);

        public static ChipTypeDef Create(GoalConfig config) => Create(config.chipType, config.itemColor);

        public static bool HasColor(ChipType chipType) => chipType is ChipType.Chip or ChipType.MonsterBlocker;

        public static bool IsColorCompatible(ItemColor a, ItemColor b) =>
            a == ItemColor.AnyColor || b == ItemColor.AnyColor || a == b;

        public bool IsEqual(ChipTypeDef b) =>
            chipType == b.chipType && (!HasColor(chipType) || IsColorCompatible(itemColor, b.itemColor));

        private static ChipTypeDef Create(ChipType chipType, ItemColor itemColor) =>
            new(chipType, HasColor(chipType) ? itemColor : ItemColor.Uncolored);
    }
}
