namespace VxMatch3;

/// <summary>
/// The complete description of one board: cells, colours, obstacles, belts, portals, generators, goals and hints.
/// </summary>
public sealed partial class LevelDefinition
{
    public string? name;
    public string? nextLevelName;
    public string? prevLevelName;
    public bool lockLevelForEditing;
    public string? description;
    public string? notes;
    public string? tags;
    public long versionIndex;
    public Size size = new();
    public SuggestMoveType suggestMoveType = SuggestMoveType.Normal;
    public ShowPotentialMatchSetting suggestMoveSetting = ShowPotentialMatchSetting.ShowFast;
    public Match3StagesDB.Stage.Difficulty difficulty;

    /// <summary>The number of colours of a level without its own list of pieces.</summary>
    public int numChips = 5;
    public ChipGenerationSettings generationSettings = new();
    public bool isPowerupPlacementSuspended;
    public List<TutorialMatch> tutorialMatches = [];
    public bool isPreventingGeneratorChipMatching;
    public bool useChanceToNotPreventChipMatching;

    /// <summary>Despite its name, the percentage of pieces for which generators do avoid matches.</summary>
    public float chanceToNotPreventChipMatching = 50;
    public List<SlotDefinition> slots = [];
    public BurriedElements burriedElements = new();
    public MonsterElements monsterElements = new();
    public GoalsDefinition goals = new();
    public ExtraFallingElements extraFallingElements = new();
    public List<GeneratorSetup> generatorSetups = [];
    public List<GeneratorSlotSettings> generatorSlotSettings = [];

    /// <summary>The cell at a position; null outside the level, or if the cell isn't stored.</summary>
    public SlotDefinition? GetSlot(IntVector2 position)
    {
        if (position.x < 0 || position.y < 0 || position.x >= size.width || position.y >= size.height)
        {
            return null;
        }

        int index = Index(position);
        return index < slots.Count ? slots[index] : null;
    }

    public void SetSlot(IntVector2 position, SlotDefinition slot) => slots[Index(position)] = slot;

    /// <summary>Fills the cell list up to width x height and writes every cell's own position into it.</summary>
    public void EnsureSizeAndInit()
    {
        for (int y = 0; y < size.height; y++)
        {
            for (int x = 0; x < size.width; x++)
            {
                IntVector2 position = new(x, y);
                if (slots.Count <= Index(position))
                {
                    slots.Add(new SlotDefinition());
                }

                slots[Index(position)].position = position;
            }
        }
    }

    public GeneratorSlotSettings? GetGeneratorSlotSettings(int index) =>
        index >= 0 && index < generatorSlotSettings.Count ? generatorSlotSettings[index] : null;

    /// <summary>How many items of a kind the level has at the start; for carpet, how many cells lack it.</summary>
    public int CountChips(ChipType chipType)
    {
        if (chipType == ChipType.BurriedElement)
        {
            return burriedElements.CountAllElements();
        }

        int count = chipType == ChipType.FallingGingerbreadMan ? extraFallingElements.fallingElementsList.Count : 0;
        foreach (SlotDefinition slot in slots)
        {
            if (slot.chipType == chipType)
            {
                count++;
            }

            if (chipType == ChipType.Carpet && !slot.hasCarpet)
            {
                count++;
            }
        }

        return count;
    }

    /// <summary>Replaces every buried element by single-cell ones, column by column.</summary>
    public void ExchangeBurriedElementsForSmallOnes()
    {
        List<BurriedElement> old = burriedElements.elements;
        burriedElements.elements = [];
        foreach (BurriedElement element in old)
        {
            IntVector2 corner = element.oppositeCornerPosition;
            for (int x = Math.Min(element.position.x, corner.x); x <= Math.Max(element.position.x, corner.x); x++)
            {
                for (int y = Math.Min(element.position.y, corner.y); y <= Math.Max(element.position.y, corner.y); y++)
                {
                    burriedElements.elements.Add(
                        new BurriedElement
                        {
                            position = new IntVector2(x, y),
                            size = new IntVector2(1, 1),
                            orientation = Orientation.Vertical,
                        }
                    );
                }
            }
        }
    }

    /// <summary>A deep copy to play. Values that only the editor needs aren't copied.</summary>
    public LevelDefinition Clone() =>
        new()
        {
            name = name,
            nextLevelName = nextLevelName,
            prevLevelName = prevLevelName,
            size = size.Clone(),
            difficulty = difficulty,
            numChips = numChips,
            generationSettings = generationSettings.Clone(),
            suggestMoveType = suggestMoveType,
            suggestMoveSetting = suggestMoveSetting,
            isPowerupPlacementSuspended = isPowerupPlacementSuspended,
            isPreventingGeneratorChipMatching = isPreventingGeneratorChipMatching,
            chanceToNotPreventChipMatching = chanceToNotPreventChipMatching,
            useChanceToNotPreventChipMatching = useChanceToNotPreventChipMatching,
            burriedElements = burriedElements.Clone(),
            monsterElements = monsterElements.Clone(),
            goals = goals.Clone(),
            extraFallingElements = extraFallingElements.Clone(),
            generatorSlotSettings = generatorSlotSettings.ConvertAll(s => s.Clone()),
            tutorialMatches = tutorialMatches.ConvertAll(m => m.Clone()),
            slots = slots.ConvertAll(s => s.Clone()),
            generatorSetups = generatorSetups.ConvertAll(s => s.Clone()),
        };

    public LevelDefinition CloneWithoutTutorial()
    {
        LevelDefinition copy = Clone();
        copy.tutorialMatches.Clear();
        return copy;
    }

    private int Index(IntVector2 position) => position.x + position.y * size.width;
}
