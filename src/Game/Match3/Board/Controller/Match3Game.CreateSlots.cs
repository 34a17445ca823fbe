using SlotDefinition = VxMatch3.LevelDefinition.SlotDefinition;

namespace VxMatch3;

public sealed partial class Match3Game
{
    private const int FallbackColorCount = 4;

    private void CreateSlots()
    {
        LevelDefinition.ConveyorBelts belts = level.GetConveyorBelts();
        for (int y = 0; y < level.size.height; y++)
        {
            for (int x = 0; x < level.size.width; x++)
            {
                SlotDefinition? definition = level.GetSlot(new IntVector2(x, y));
                if (definition == null || definition.slotType == SlotType.Empty)
                {
                    continue;
                }

                // A gap outside the belts needs no cell.
                if (definition.chipType == ChipType.EmptyConveyorSpace && !belts.IsPartOfConveyor(definition.position))
                {
                    continue;
                }

                CreateSlot(new IntVector2(x, y), definition);
            }
        }
    }

    private void CreateSlot(IntVector2 position, SlotDefinition definition)
    {
        LevelDefinition.GeneratorSettings generator = definition.generatorSettings;
        Slot slot = new()
        {
            game = this,
            generatorSettings = generator,
            canGenerateChip = generator.isGeneratorOn,
            generatorSlotSettings = level.GetGeneratorSlotSettings(generator.slotGeneratorSetupIndex),
            position = position,
        };
        AddContentsBeforePiece(slot, definition);

        board.SetSlot(position, slot);
        slot.gravity.up = definition.gravitySettings.up;
        slot.gravity.down = definition.gravitySettings.down;
        slot.gravity.left = definition.gravitySettings.left;
        slot.gravity.right = definition.gravitySettings.right;
        slot.isExitForFallingChip = definition.isExitForFallingChip;

        ItemColor color = ChooseColor(position, definition);
        if (!definition.IsMonsterInSlot(level))
        {
            CreatePiece(slot, definition, color);
        }

        AddContentsAfterPiece(slot, definition);
    }

    private void AddContentsBeforePiece(Slot slot, SlotDefinition definition)
    {
        if (definition.hasNet)
        {
            AddNetToSlot(slot, definition);
        }

        if (definition.hasBox)
        {
            AddBoxToSlot(slot, definition, definition.boxLevel);
        }

        if (definition.hasBubbles)
        {
            AddBubblesToSlot(slot);
        }

        if (definition.hasSnowCover)
        {
            AddSnowCoverToSlot(slot);
        }

        if (definition.hasBasket)
        {
            AddBasketToSlot(slot, definition);
        }

        if (definition.hasChain)
        {
            AddChainToSlot(slot, definition);
        }

        if (definition.wallSettings.isWallActive)
        {
            AddWallToSlot(slot, definition);
        }

        if (definition.HasSlate(level))
        {
            AddSlotColorSlot(slot, definition);
        }

        AddLightToSlot(slot, definition);
        AddBckLightToSlot(slot);
    }

    private ItemColor ChooseColor(IntVector2 position, SlotDefinition definition)
    {
        // Drawn for every cell, used or not: recorded games rely on the number of draws.
        int randomIndex = RandomRange(0, FallbackColorCount);
        bool isColoredPiece = definition.chipType is ChipType.Chip or ChipType.MonsterChip;
        if (isColoredPiece && definition.itemColor.IsPieceColor())
        {
            return definition.itemColor;
        }

        if (board.populateBoard.board.GetSlot(position) is { } populated && populated.itemColor.IsPieceColor())
        {
            return populated.itemColor;
        }

        return board.availableColors[randomIndex % board.availableColors.Count];
    }

    private void CreatePiece(Slot slot, SlotDefinition definition, ItemColor color)
    {
        switch (definition.chipType)
        {
            case ChipType.Bomb:
            case ChipType.HorizontalRocket:
            case ChipType.VerticalRocket:
            case ChipType.DiscoBall:
            case ChipType.SeekingMissle:
                CreatePowerupInSlot(slot, definition.chipType);
                break;
            case ChipType.EmptyChipSlot:
                break;
            case ChipType.BunnyChip:
            case ChipType.CookiePickup:
                CreateCharacterInSlot(slot, definition);
                break;
            case ChipType.FallingGingerbreadMan:
                CreateFallingElement(slot, ChipType.FallingGingerbreadMan);
                break;
            case ChipType.MagicHat:
                CreateMagicHat(slot);
                break;
            case ChipType.GrowingElement:
                CreateGrowingElement(slot, definition);
                break;
            case ChipType.EmptyConveyorSpace:
                CreateEmptyConveyorSpace(slot);
                break;
            case ChipType.MoreMovesChip:
                CreateMoreMovesChip(slot, definition);
                board.hasMoreMoves = true;
                break;
            case ChipType.RockBlocker:
            case ChipType.SnowRockBlocker:
                CreateRockBlocker(slot, definition);
                break;
            case ChipType.MagicHatBomb:
            case ChipType.MagicHatSeekingMissle:
            case ChipType.MagicHatRocket:
                CreateMagicHatBomb(slot, definition);
                break;
            case ChipType.MonsterChip:
                CreateChipInSlot(slot, ChipType.MonsterChip, color);
                break;
            default:
                CreateChipInSlot(slot, color);
                break;
        }
    }

    private void AddContentsAfterPiece(Slot slot, SlotDefinition definition)
    {
        AddSpecialGenerator(slot);
        AddFallArrow(slot, definition);

        if (definition.gravitySettings.canJumpWithGravity)
        {
            AddJumpRampToSlot(slot);
        }

        if (definition.isExitForFallingChip)
        {
            AddFallingElementExitToSlot(slot);
        }

        if (slot.chip is { } chip)
        {
            chip.chipTag = definition.chipTag;
        }

        if (definition.hasIce)
        {
            AddIceToSlot(slot, definition);
        }

        bool hasEmptySpace = definition.chipType == ChipType.EmptyConveyorSpace; // added by CreatePiece
        if (definition.holeBlocker && !hasEmptySpace)
        {
            CreateEmptyConveyorSpace(slot);
        }
    }
}
