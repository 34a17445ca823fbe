using Corvella.Framework;

namespace VxMatch3;

public sealed partial class Match3Particles
{
    /// <summary>The pool of one effect, with the moment, pieces and experiments that the effect is for.</summary>
    public sealed class PieceCreatorPool
    {
        public PositionType type { get; init; } = PositionType.OnDestroyChip;

        /// <summary>
        /// The experiment that the effect belongs to. An experiment without its own effect uses the normal one.
        /// </summary>
        public AbTestVariant abTestVariant { get; init; } = AbTestVariant.Normal;
        public IReadOnlyList<AbTestVariant> abTestVariantsList { get; init; } = [];
        public IReadOnlyList<ChipType> chipTypeList { get; init; } = [];

        /// <summary>The levels of an obstacle that the effect is for, if it is only for some.</summary>
        public IReadOnlyList<int> levelList { get; init; } = [];
        public IReadOnlyList<ItemColorModifier> itemColorModifiers { get; init; } = [];
        public ComponentPool? pool { get; init; }

        public bool IsAcceptableForVariant(int variant) =>
            (int)abTestVariant == variant || abTestVariantsList.Contains((AbTestVariant)variant);

        public ItemColorModifier? GetModifier(ItemColor itemColor)
        {
            for (int i = 0; i < itemColorModifiers.Count; i++)
            {
                if (itemColorModifiers[i].ItemColor == itemColor)
                {
                    return itemColorModifiers[i];
                }
            }

            return null;
        }

        /// <summary>Experiments with the look of effects.</summary>
        public enum AbTestVariant
        {
            Normal = 0,
            CandyType = 1,
            CandyAnimType = 2,
            BurriedTest = 3,
            TovelChipTest = 4,
        }
    }
}
