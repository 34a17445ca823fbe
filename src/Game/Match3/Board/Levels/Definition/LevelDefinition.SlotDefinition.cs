namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>One cell of a level: what it holds at the start and how pieces leave it.</summary>
    public sealed class SlotDefinition
    {
        public IntVector2 position;
        public GeneratorSettings generatorSettings = new();
        public GravitySettings gravitySettings = new();
        public WallSettings wallSettings = new();
        public SlotType slotType = SlotType.Empty;
        public ChipType chipType = ChipType.RandomChip;
        public int chipTag;
        public ItemColor itemColor = ItemColor.Unknown;
        public int netLevel;
        public int magicHatItemsCount;
        public int boxLevel;
        public bool hasBubbles;
        public bool holeBlocker;
        public int snowCoverLevel;
        public int basketLevel;
        public int iceLevel;
        public bool hasCarpet;
        public int chainLevel;

        /// <summary>Additional layers of the piece, or additional moves that it gives.</summary>
        public int itemLevel;
        public bool isPartOfConveyor;
        public int portalEntranceIndex = -1;
        public int portalExitIndex = -1;
        public IntVector2 conveyorDirection;
        public bool isExitForFallingChip;
        public int colorSlateLevel;

        public bool isPortalEntrance => portalEntranceIndex >= 0;
        public bool isPortalExit => portalExitIndex >= 0;
        public bool hasHoleInSlot => chipType == ChipType.EmptyConveyorSpace || holeBlocker;
        public bool hasSnowCover => snowCoverLevel > 0;
        public bool hasChain => chainLevel > 0;
        public bool hasBox => boxLevel > 0;
        public bool hasBasket => basketLevel > 0;
        public bool hasNet => netLevel > 0;
        public bool hasColorSlate => colorSlateLevel > 0;
        public bool hasIce => iceLevel > 0 && chipType != ChipType.EmptyChipSlot;
        public int moreMovesCount => chipType == ChipType.MoreMovesChip ? itemLevel + 1 : 0;
        public bool isConveyorDirectionSet => isPartOfConveyor && conveyorDirection != IntVector2.zero;

        public bool needsToBeGenerated =>
            chipType == ChipType.RandomChip || (chipType == ChipType.MonsterChip && itemColor == ItemColor.RandomColor);

        /// <summary>Whether no piece can ever enter the cell.</summary>
        public bool isTakenForEver => !isPartOfConveyor && (hasHoleInSlot || isShutForEver || hasEndlessPowerupHat);

        /// <summary>
        /// Whether a bunny hat or a flower pot fills the cell for ever, and shields all that is below.
        /// </summary>
        public bool isShutForEver => !isPartOfConveyor && chipType is ChipType.MagicHat or ChipType.GrowingElement;

        // 0 items mean no limit.
        private bool hasEndlessPowerupHat =>
            magicHatItemsCount == 0
            && chipType is ChipType.MagicHatBomb or ChipType.MagicHatSeekingMissle or ChipType.MagicHatRocket;

        public bool canBeCarpeted =>
            slotType == SlotType.PlayingSpace
            && !hasCarpet
            && !isPartOfConveyor
            && !isShutForEver
            && chipType != ChipType.EmptyConveyorSpace;

        public bool IsMonsterInSlot(LevelDefinition level) => level.monsterElements.HasElementsUnderPosition(position);

        /// <summary>Whether the cell has grass. A single layer only counts over a buried element.</summary>
        public bool HasSlate(LevelDefinition level) =>
            hasColorSlate && (colorSlateLevel > 1 || level.burriedElements.HasElementsUnderPosition(position));

        public bool isFormingMatchesSuspended(LevelDefinition level) =>
            IsMonsterInSlot(level)
            || hasBox
            || hasBubbles
            || hasSnowCover
            || chipType is not (ChipType.Chip or ChipType.RandomChip or ChipType.MonsterChip);

        public bool isMoveSuspended(LevelDefinition level) =>
            IsMonsterInSlot(level) || hasBox || hasChain || hasNet || hasSnowCover || hasIce || hasBubbles;

        public SlotDefinition Clone()
        {
            SlotDefinition copy = (SlotDefinition)MemberwiseClone();
            copy.generatorSettings = generatorSettings.Clone();
            copy.gravitySettings = gravitySettings.Clone();
            copy.wallSettings = wallSettings.Clone();
            return copy;
        }
    }

    /// <summary>Whether a cell generates pieces, and which.</summary>
    public sealed class GeneratorSettings
    {
        public bool isGeneratorOn;
        public bool generateOnlyBunnies;
        public int maxFallingElementsToGenerate;

        /// <summary>The generator only replaces gingerbread men with the same tag.</summary>
        public int chipTag;

        /// <summary>The index of a table in <see cref="generatorSlotSettings"/>; -1 for none.</summary>
        public int slotGeneratorSetupIndex = -1;

        public bool isPlain =>
            !generateOnlyBunnies && maxFallingElementsToGenerate == 0 && chipTag == 0 && slotGeneratorSetupIndex < 0;

        public GeneratorSettings Clone() => (GeneratorSettings)MemberwiseClone();
    }

    /// <summary>The directions in which pieces fall out of a cell.</summary>
    public sealed class GravitySettings
    {
        public bool up;
        public bool down = true;
        public bool left;
        public bool right;

        /// <summary>Whether pieces jump over missing cells.</summary>
        public bool canJumpWithGravity;

        public bool noGravity => !(up || down || left || right);

        public bool IsSameFall(GravitySettings other) =>
            up == other.up && down == other.down && left == other.left && right == other.right;

        public GravitySettings Clone() => (GravitySettings)MemberwiseClone();
    }

    /// <summary>The walls on the sides of a cell.</summary>
    public sealed class WallSettings
    {
        public bool up;
        public bool down;
        public bool left;
        public bool right;

        public bool isWallActive => up || down || left || right;
        public bool noWall => !isWallActive;

        public WallSettings Clone() => (WallSettings)MemberwiseClone();
    }
}
