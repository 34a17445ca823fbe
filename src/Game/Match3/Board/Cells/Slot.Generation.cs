namespace VxMatch3;

/// <remarks>Makes new pieces in an empty generator cell.</remarks>
public sealed partial class Slot
{
    /// <summary>
    /// After so many matches in one move, a generator with only one suitable colour may draw another, to end the
    /// cascade.
    /// </summary>
    private const int LongestPlannedCascade = 25;

    public bool canGenerateChip;
    public LevelDefinition.GeneratorSettings generatorSettings = new();

    /// <summary>The colours of the first pieces, in order.</summary>
    public GeneratorSetup? generatorSetup;

    /// <summary>The generator's own table of special pieces.</summary>
    public GeneratorSlotSettings? generatorSlotSettings;

    /// <summary>The number of pieces made so far.</summary>
    public int createdChips;

    /// <summary>The number of extra falling pickups made so far.</summary>
    public int generatedFallingElements;

    /// <summary>The latest colours, oldest first.</summary>
    public readonly List<ItemColor> selectedColors = [];
    public readonly int maxSelectedColorCount = 10;

    private readonly StatsToBottom statsToBottom = new();

    public void GenerateChip()
    {
        if (isChipGeneratorSuspended || isSlotGravitySuspended)
        {
            return;
        }

        Chip chip = TryGenerateFallingChip() ?? TryGenerateScriptedChip() ?? GenerateUnscriptedChip();
        chip.OnCreatedBySlot(this);
        createdChips++;
    }

    /// <summary>Follows the path of a new piece down to the first piece at rest, or to the end of the path.</summary>
    public static void GetStatsToBottom(Slot? slot, StatsToBottom stats)
    {
        // The last condition ends a path that portals make into a loop.
        while (slot != null && !slot.isBlockForGravity && !stats.pathSlots.Contains(slot))
        {
            stats.pathSlots.Add(slot);
            stats.totalDepth++;
            stats.TryAddChip(slot.chip);
            if (slot.chip != null)
            {
                if (!slot.chip.isMoving)
                {
                    stats.totalDepth--;
                    return;
                }

                stats.movingChips++;
            }

            slot = slot.NextSlotToPushToWithoutSandflow();
        }
    }

    /// <summary>The latest colour if the generator has made it twice in a row, else Unknown.</summary>
    public ItemColor ColorToIgnore()
    {
        int count = selectedColors.Count;
        return count >= 2 && selectedColors[count - 1] == selectedColors[count - 2]
            ? selectedColors[count - 1]
            : ItemColor.Unknown;
    }

    private Chip? TryGenerateFallingChip()
    {
        if (
            generatedFallingElements >= generatorSettings.maxFallingElementsToGenerate
            || !game.extraFallingChips.ShouldGenerateExtraFallingChip(this)
        )
        {
            return null;
        }

        statsToBottom.Fill(this);
        if (statsToBottom.landingSlot != this)
        {
            return null;
        }

        Chip chip = game.CreateFallingElement(this, ChipType.FallingGingerbreadMan);
        chip.chipTag = generatorSettings.chipTag;
        generatedFallingElements++;
        game.extraFallingChips.OnExtraFallingChipGenerated(this);
        return chip;
    }

    private Chip? TryGenerateScriptedChip() =>
        createdChips < generatorSetup?.chips.Count
            ? game.CreateChipInSlot(this, generatorSetup.chips[createdChips].itemColor)
            : null;

    private Chip GenerateUnscriptedChip()
    {
        if (generatorSettings.generateOnlyBunnies)
        {
            return game.CreateCharacterInSlot(this, ChipType.BunnyChip, itemLevel: 0);
        }

        ChipCreateParams draw = game.board.RandomChip(generatorSlotSettings);
        if (draw.chipType == ChipType.Unknown)
        {
            draw = game.board.RandomChip(ColorToIgnore());
        }

        Chip chip = CreateDrawnChip(draw.chipType, draw.itemColor);
        if (draw.hasIce)
        {
            game.AddIceToSlot(this, draw.iceLevel);
        }

        return chip;
    }

    private Chip CreateDrawnChip(ChipType chipType, ItemColor drawnColor)
    {
        switch (chipType)
        {
            // After the end no powerup is made: the win animation fires them until none is left.
            case ChipType.Bomb
            or ChipType.HorizontalRocket
            or ChipType.VerticalRocket
            or ChipType.DiscoBall when !game.board.isGameEnded:
                return game.CreatePowerupInSlot(this, chipType);
            case ChipType.BunnyChip:
                return game.CreateCharacterInSlot(this, chipType, itemLevel: 0);
            default:
                ItemColor color = ChooseColor(drawnColor);
                RememberColor(color);
                return chipType == ChipType.MonsterChip
                    ? game.CreateChipInSlot(this, chipType, color)
                    : game.CreateChipInSlot(this, color);
        }
    }

    private void RememberColor(ItemColor color)
    {
        selectedColors.Add(color);
        if (selectedColors.Count > maxSelectedColorCount)
        {
            selectedColors.RemoveAt(0);
        }
    }

    private ItemColor ChooseColor(ItemColor drawnColor) =>
        game.IsPreventAutomatedMachesIfPossible() ? ColorThatMakesNoMatch() : game.board.PieceColor(drawnColor);

    /// <summary>
    /// As far as possible, a colour that makes no match beside the generator, and not that of the next piece below.
    /// </summary>
    private ItemColor ColorThatMakesNoMatch()
    {
        statsToBottom.Fill(this);
        List<ItemColor> candidates = statsToBottom.availableColors;
        candidates.AddRange(game.board.availableColors);
        List<IntVector2> directions = statsToBottom.landingSlot.gravity.orthoDirections;
        for (int i = 0; i < directions.Count; i++)
        {
            RemoveMatchingColor(candidates, directions[i]);
        }

        if (statsToBottom.firstChipBelow != null)
        {
            candidates.Remove(statsToBottom.firstChipBelow.itemColor);
        }

        // Drawn whether used or not: recorded games rely on the number of draws.
        ItemColor defaultColor = game.board.RandomColor(ItemColor.Unknown);
        if (candidates.Count == 1 && game.board.currentMoveMatches > LongestPlannedCascade)
        {
            candidates.Add(defaultColor);
        }

        ItemColor color = candidates.Count > 0 ? candidates[game.RandomRange(0, candidates.Count)] : defaultColor;
        game.board.generatedChipsCount++;
        return color;
    }

    /// <summary>
    /// Removes a colour that two neighbours have already: both in this direction, or one on either side.
    /// </summary>
    private void RemoveMatchingColor(List<ItemColor> candidates, IntVector2 direction)
    {
        Chip? next = FirstChipAt(position + direction);
        if (next == null)
        {
            return;
        }

        if (game.strictAsPossibleToprevent)
        {
            // In strict mode, one neighbour of that colour is enough.
            candidates.Remove(next.itemColor);
            return;
        }

        if (FirstChipAt(position + direction * 2)?.itemColor == next.itemColor)
        {
            candidates.Remove(next.itemColor);
        }

        if (FirstChipAt(position - direction)?.itemColor == next.itemColor)
        {
            candidates.Remove(next.itemColor);
        }
    }

    private Chip? FirstChipAt(IntVector2 place) => FirstReacheableChip(game.board.GetSlot(place), depth: 0);

    /// <summary>The path that a new piece of a generator would take, and the pieces on it.</summary>
    public sealed class StatsToBottom
    {
        /// <summary>The number of falling pieces on the path.</summary>
        public int movingChips;

        /// <summary>The number of cells on the path above the first piece at rest.</summary>
        public int totalDepth;
        public Chip? firstChipBelow;

        /// <summary>From the generator downwards, the generator first.</summary>
        public readonly List<Slot> pathSlots = [];

        /// <summary>Filled by the generator: the colours that it may choose from.</summary>
        public readonly List<ItemColor> availableColors = [];

        /// <summary>Where the new piece will come to rest: just above those that are falling already.</summary>
        public Slot landingSlot => GetPathSlot(Math.Max(totalDepth - movingChips - 1, 0));

        public void Clear()
        {
            pathSlots.Clear();
            availableColors.Clear();
            movingChips = 0;
            totalDepth = 0;
            firstChipBelow = null;
        }

        public void Fill(Slot firstSlot)
        {
            Clear();
            GetStatsToBottom(firstSlot, this);
        }

        public Slot GetPathSlot(int placesToGoDown) => pathSlots[Math.Clamp(placesToGoDown, 0, pathSlots.Count - 1)];

        public void TryAddChip(Chip? chip) => firstChipBelow ??= chip;
    }
}
