namespace VxMatch3;

/// <content>The pieces that fall into a level, and where they enter.</content>
public sealed partial class LevelDefinition
{
    /// <summary>
    /// The colours of the pieces that fall: those in the level's own list, or else the first <see cref="numChips"/>
    /// colours.
    /// </summary>
    public List<ItemColor> PieceColors()
    {
        if (!generationSettings.isConfigured)
        {
            return FirstColors(numChips);
        }

        IEnumerable<ChipGenerationSettings.ChipSetting> plainPieces = generationSettings.chipSettings.Where(
            static piece => piece.chipType == ChipType.Chip
        );
        return [.. plainPieces.Select(static piece => piece.itemColor)];
    }

    public static List<ItemColor> FirstColors(int count) =>
        [.. Enumerable.Range(0, Math.Max(count, 0)).Select(static index => (ItemColor)index)];

    /// <summary>Gives the level its own list of pieces: these colours, all equally likely.</summary>
    public void ListColors(params IEnumerable<ItemColor> colors)
    {
        generationSettings.chipSettings = [.. colors.Select(static color => Piece(color, weight: 1))];
        numChips = PieceColors().Count;
    }

    /// <summary>Adds a colour to the level's own list, or removes it from there. The last colour stays.</summary>
    public void ToggleColor(ItemColor color)
    {
        bool IsPlainPieceOfColor(ChipGenerationSettings.ChipSetting piece) =>
            piece.chipType == ChipType.Chip && piece.itemColor == color;

        if (!generationSettings.isConfigured)
        {
            ListColors(PieceColors());
        }

        List<ChipGenerationSettings.ChipSetting> list = generationSettings.chipSettings;
        if (!list.Exists(IsPlainPieceOfColor))
        {
            list.Add(Piece(color, list[0].weight));
        }
        else if (PieceColors().Count > 1)
        {
            list.RemoveAll(IsPlainPieceOfColor);
        }

        numChips = PieceColors().Count;
    }

    /// <summary>Whether the top cell of each column has a plain generator, and no other cell has a generator.</summary>
    public bool IsDroppingFromTop()
    {
        HashSet<SlotDefinition> top = [.. TopSlots()];
        return slots.TrueForAll(cell =>
            cell.generatorSettings.isPlain && cell.generatorSettings.isGeneratorOn == top.Contains(cell)
        );
    }

    /// <summary>Gives the top cell of each column a plain generator, and removes all other generators.</summary>
    public void DropFromTop()
    {
        slots.ForEach(static cell => cell.generatorSettings = new GeneratorSettings());
        foreach (SlotDefinition cell in TopSlots())
        {
            cell.generatorSettings.isGeneratorOn = true;
        }
    }

    public IEnumerable<SlotDefinition> TopSlots()
    {
        for (int x = 0; x < size.width; x++)
        {
            int y = size.height - 1;
            while (y >= 0 && GetSlot(new IntVector2(x, y))!.slotType == SlotType.Empty)
            {
                y--;
            }

            if (y >= 0)
            {
                yield return GetSlot(new IntVector2(x, y))!;
            }
        }
    }

    private static ChipGenerationSettings.ChipSetting Piece(ItemColor color, float weight) =>
        new()
        {
            chipType = ChipType.Chip,
            itemColor = color,
            weight = weight,
        };
}
