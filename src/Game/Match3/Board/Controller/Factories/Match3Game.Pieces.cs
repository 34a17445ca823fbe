using SlotDefinition = VxMatch3.LevelDefinition.SlotDefinition;

namespace VxMatch3;

/// <content>Creates pieces, and elements that fill a cell like a piece.</content>
public sealed partial class Match3Game
{
    public Chip CreateChipInSlot(Slot slot, ItemColor itemColor)
    {
        Chip chip = CreateChip(ChipType.Chip, itemColor);
        AddChip(chip, slot, GetView<ChipBehaviour>(PieceType.Chip));
        return chip;
    }

    public Chip CreateChipInSlot(Slot slot, ChipType chipType, ItemColor itemColor)
    {
        Chip chip = CreateChip(chipType, itemColor);
        AddChip(chip, slot, GetView<ChipBehaviour>(PieceType.Chip, chipType));
        return chip;
    }

    public Chip CreatePowerupInSlot(Slot slot, ChipType chipType)
    {
        Chip chip = CreateChip(chipType);
        if (GetView<SolidPieceRenderer>(PieceType.PowerupChip, chipType) is { } view)
        {
            view.Init(chip);
            Attach(chip, slot, view, activate: true);
            view.ResetVisually();
        }

        slot.AddComponent(chip);
        return chip;
    }

    /// <summary>Creates a bunny, a cookie or a piece that gives moves.</summary>
    public Chip CreateCharacterInSlot(Slot slot, ChipType chipType, int itemLevel)
    {
        Chip chip = CreateChip(chipType);
        chip.itemLevel = itemLevel;
        if (GetView<MultiLayerItemBehaviour>(PieceType.MultiLayerItem, chipType) is { } view)
        {
            view.Init(chipType, layerIndex: itemLevel);
            Attach(chip, slot, view, activate: true);
        }

        slot.AddComponent(chip);
        return chip;
    }

    public Chip CreateCharacterInSlot(Slot slot, SlotDefinition definition) =>
        CreateCharacterInSlot(slot, definition.chipType, definition.itemLevel);

    public Chip CreateMoreMovesChip(Slot slot, SlotDefinition definition) => CreateCharacterInSlot(slot, definition);

    public Chip CreateFallingElement(Slot slot, ChipType chipType)
    {
        Chip chip = CreateChip(chipType);
        Attach(chip, slot, GetView<TransformBehaviour>(PieceType.Chip, chipType), activate: true);
        slot.AddComponent(chip);
        return chip;
    }

    public RockBlocker CreateRockBlocker(Slot slot, SlotDefinition definition)
    {
        bool isSnowRock = definition.chipType == ChipType.SnowRockBlocker;
        RockBlocker rock = new();
        rock.Init(
            new RockBlocker.InitArguments
            {
                level = definition.itemLevel,
                cancelsSnow = isSnowRock,
                sortingOrder = isSnowRock ? HitOrder.SnowRock : HitOrder.Piece,
            }
        );
        if (GetView<MultiLayerItemBehaviour>(PieceType.MultiLayerItem, ChipType.RockBlocker) is { } view)
        {
            view.Init(ChipType.RockBlocker, layerIndex: definition.itemLevel);
            Attach(rock, slot, view, activate: true);
        }

        slot.AddComponent(rock);
        return rock;
    }

    public MagicHat CreateMagicHat(Slot slot)
    {
        MagicHat hat = new(settings.magicHatSettingsBomb);
        MagicHatBehaviour? view = AttachHat(hat, slot, ChipType.MagicHat);
        hat.Init(view);
        slot.AddComponent(hat);
        return hat;
    }

    public MagicHatBomb CreateMagicHatBomb(Slot slot, SlotDefinition definition)
    {
        MagicHatBomb hat = new(settings.magicHatSettingsBomb);
        MagicHatBehaviour? view = AttachHat(hat, slot, ChipType.MagicHatBomb);
        hat.Init(view, definition.magicHatItemsCount, definition.chipType);
        slot.AddComponent(hat);
        return hat;
    }

    public GrowingElementChip CreateGrowingElement(Slot slot, SlotDefinition definition)
    {
        GrowingElementChip pot = new() { itemColor = definition.itemColor };
        if (GetView<GrowingElementBehaviour>(PieceType.Chip, ChipType.GrowingElement) is { } view)
        {
            view.Init();
            Attach(pot, slot, view);
        }

        slot.AddComponent(pot);
        return pot;
    }

    private Chip CreateChip(ChipType chipType, ItemColor itemColor = ItemColor.Unknown)
    {
        Chip chip = new();
        chip.Init(chipType, itemColor, settings);
        return chip;
    }

    private static void AddChip(Chip chip, Slot slot, ChipBehaviour? view)
    {
        // The view needs the board, and the piece finds the board through its cell.
        chip.lastConnectedSlot = slot;
        if (view != null)
        {
            view.Init(chip);
            Attach(chip, slot, view, activate: true);
            view.ResetVisually();
        }

        slot.AddComponent(chip);
    }

    private MagicHatBehaviour? AttachHat(SlotComponent hat, Slot slot, ChipType chipType)
    {
        TransformBehaviour? view = GetView<TransformBehaviour>(PieceType.Chip, chipType);
        Attach(hat, slot, view, activate: true);
        return view?.Object.Get<MagicHatBehaviour>();
    }
}
