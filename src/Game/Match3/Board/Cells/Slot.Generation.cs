namespace VxMatch3;

/// <remarks>What a generator cell makes when it is empty.</remarks>
public sealed partial class Slot
{
    /// <summary>Generators that are left one colour each may drop the same matches in turn for ever; then chance helps out.</summary>
    private const int LongestPlannedCascade = 25;

    public bool canGenerateChip;
    public LevelDefinition.GeneratorSettings generatorSettings = new();

    /// <summary>The colours of the first pieces, in order.</summary>
    public GeneratorSetup? generatorSetup;

    /// <summary>The generator's own table of special pieces.</summary>
    public GeneratorSlotSettings? generatorSlotSettings;

    /// <summary>Generation steps completed.</summary>
    public int createdChips;

    /// <summary>Extra falling pickups dropped.</summary>
    public int generatedFallingElements;

    /// <summary>The colours made last, oldest first.</summary>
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

    /// <summary>Follows the way of a new piece down to the first piece at rest or the end.</summary>
    public static void GetStatsToBottom(Slot? slot, StatsToBottom sb)
    {
        // The path ends by itself unless portals form a loop of empty cells.
        while (slot != null && !slot.isBlockForGravity && !sb.pathSlots.Contains(slot))
        {
            sb.pathSlots.Add(slot);
            sb.totalDepth++;
            sb.TryAddChip(slot.chip);
            if (slot.chip != null)
            {
                if (!slot.chip.isSlotGravitySuspended)
                {
                    sb.totalDepth--;
                    return;
                }

                sb.movingChips++;
            }

            slot = slot.NextSlotToPushToWithoutSandflow();
        }
    }

    /// <summary>The colour that the generator has just made twice in a row or more, else Unknown.</summary>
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
            return game.CreateCharacterInSlot(this, ChipType.BunnyChip, 0);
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
            // A win fires all powerups, and waits until there are none.
            case ChipType.Bomb
            or ChipType.HorizontalRocket
            or ChipType.VerticalRocket
            or ChipType.DiscoBall when !game.board.isGameEnded:
                return game.CreatePowerupInSlot(this, chipType);
            case ChipType.BunnyChip:
                return game.CreateCharacterInSlot(this, chipType, 0);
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

    /// <summary>A colour that doesn't hand the player a ready match, as far as there is one left.</summary>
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

        // Drawn in any case, so that a recorded game replays whatever remains.
        ItemColor defaultColor = game.board.RandomColor(ItemColor.Unknown);
        if (candidates.Count == 1 && game.board.currentMoveMatches > LongestPlannedCascade)
        {
            candidates.Add(defaultColor);
        }

        ItemColor color = candidates.Count > 0 ? candidates[game.RandomRange(0, candidates.Count)] : defaultColor;
        game.board.generatedChipsCount++;
        return color;
    }

    /// <summary>Looks at what will stand beside the generator: two before it, or one on either side.</summary>
    private void RemoveMatchingColor(List<ItemColor> candidates, IntVector2 direction)
    {
        Chip? next = FirstChipAt(position + direction);
        if (next == null)
        {
            return;
        }

        if (game.strictAsPossibleToprevent)
        {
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

    private Chip? FirstChipAt(IntVector2 place) => FirstReacheableChip(game.board.GetSlot(place), 0);
}
