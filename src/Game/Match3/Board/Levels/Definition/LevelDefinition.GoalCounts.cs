namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>The kinds of items that a goal can ask for.</summary>
    public static readonly ChipType[] GoalKinds =
    [
        ChipType.Chip,
        ChipType.Box,
        ChipType.Chain,
        ChipType.BunnyChip,
        ChipType.CookiePickup,
        ChipType.FallingGingerbreadMan,
        ChipType.PickupGrass,
        ChipType.BurriedElement,
        ChipType.Carpet,
        ChipType.GrowingElementPiece,
        ChipType.RockBlocker,
        ChipType.MonsterBlocker,
    ];

    /// <summary>Whether the level has carpet that can spread.</summary>
    private bool hasCarpet => slots.Exists(static cell => cell is { hasCarpet: true, isPartOfConveyor: false });

    private bool hasBunnyGenerator =>
        slots.Exists(static cell => cell.generatorSettings is { isGeneratorOn: true, generateOnlyBunnies: true });

    /// <summary>
    /// How many items of a goal the level holds. Each layer of an obstacle counts, nets count as boxes, and a carpet
    /// goal counts the cells to cover.
    /// </summary>
    public int CountPresent(GoalConfig goal) =>
        goal.chipType switch
        {
            ChipType.Box => slots.Sum(static cell => cell.boxLevel + (cell.hasNet ? 1 : 0)),
            ChipType.Chain => slots.Sum(static cell => cell.chainLevel),
            ChipType.RockBlocker => slots.Sum(static cell =>
                cell.chipType is ChipType.RockBlocker or ChipType.SnowRockBlocker ? cell.itemLevel + 1 : 0
            ),
            ChipType.PickupGrass => slots.Count(cell => cell.slotType == SlotType.PlayingSpace && cell.HasSlate(this)),
            ChipType.Carpet => hasCarpet ? slots.Count(static cell => cell.canBeCarpeted) : 0,
            ChipType.MonsterBlocker => monsterElements.elements.Count(monster => monster.itemColor == goal.itemColor),
            _ => CountChips(goal.chipType),
        };

    /// <summary>Whether more such items can appear during play.</summary>
    public bool IsRenewed(ChipType chipType) =>
        chipType switch
        {
            ChipType.Chip => true,
            ChipType.BunnyChip => Holds(ChipType.MagicHat) || hasBunnyGenerator || IsGenerated(chipType),
            ChipType.GrowingElementPiece => Holds(ChipType.GrowingElement),
            _ => IsGenerated(chipType),
        };

    /// <summary>
    /// Whether the player can collect this many pieces of a colour: enough lie in the level, or a generator or flower
    /// pot makes more.
    /// </summary>
    public bool IsSupplied(ItemColor color, int count) =>
        CountPlaced(color) >= count
        || PieceColors().Contains(color)
        || UsedTables().Any(table => table.chipSettings.Exists(piece => piece.itemColor == color))
        || slots.Exists(cell => cell.chipType == ChipType.GrowingElement && cell.itemColor == color);

    private int CountPlaced(ItemColor color)
    {
        int onBoard = slots.Count(cell =>
            cell.chipType == ChipType.Chip && cell.itemColor == color && !cell.IsMonsterInSlot(this)
        );
        int inGenerators = generatorSetups.Sum(setup => setup.chips.Count(piece => piece.itemColor == color));
        return onBoard + inGenerators;
    }

    private bool Holds(ChipType chipType) => slots.Exists(cell => cell.chipType == chipType);

    private bool IsGenerated(ChipType chipType) =>
        generationSettings.chipSettings.Exists(piece => piece.chipType == chipType)
        || UsedTables().Any(table => table.chipSettings.Exists(piece => piece.chipType == chipType));

    private IEnumerable<GeneratorSlotSettings> UsedTables() =>
        slots
            .Where(static cell => cell.generatorSettings.isGeneratorOn)
            .Select(cell => GetGeneratorSlotSettings(cell.generatorSettings.slotGeneratorSetupIndex))
            .OfType<GeneratorSlotSettings>();
}
