namespace VxMatch3;

/// <content>The pieces that fall into a level, and where they enter.</content>
public sealed partial class LevelDefinition
{
    /// <summary>
    /// The colours of the pieces that fall: the level's own list, or the first few of <see cref="ItemColor"/>.
    /// </summary>
    public List<ItemColor> PieceColors() =>
        generationSettings.isConfigured
            ?
            [
                .. generationSettings
                    .chipSettings.Where(static piece => piece.chipType == ChipType.Chip)
                    .Select(static piece => piece.itemColor),
            ]
            : FirstColors(numChips);

    public static List<ItemColor> FirstColors(int count) =>
        [.. Enumerable.Range(0, Math.Max(count, 0)).Select(static index => (ItemColor)index)];

    /// <summary>Gives the level a list of its own with these colours, all equally likely.</summary>
    public void ListColors(params IEnumerable<ItemColor> colors)
    {
        generationSettings.chipSettings = [.. colors.Select(static color => Piece(color, 1))];
        numChips = PieceColors().Count;
    }

    /// <summary>Adds a colour to the level's own list, or removes it from there unless it is the last one.</summary>
    public void ToggleColor(ItemColor color)
    {
        if (!generationSettings.isConfigured)
        {
            ListColors(PieceColors());
        }

        List<ChipGenerationSettings.ChipSetting> list = generationSettings.chipSettings;
        if (!list.Exists(piece => piece.chipType == ChipType.Chip && piece.itemColor == color))
        {
            list.Add(Piece(color, list[0].weight));
        }
        else if (PieceColors().Count > 1)
        {
            list.RemoveAll(piece => piece.chipType == ChipType.Chip && piece.itemColor == color);
        }

        numChips = PieceColors().Count;
    }

    /// <summary>
    /// Whether the generators are the default ones: plain ones in the top cell of each column, and no others.
    /// </summary>
    public bool IsDroppingFromTop()
    {
        HashSet<SlotDefinition> top = [.. TopSlots()];
        return slots.TrueForAll(cell =>
            cell.generatorSettings.isPlain && cell.generatorSettings.isGeneratorOn == top.Contains(cell)
        );
    }

    /// <summary>Lets the uppermost cell of each column make new pieces, and no other.</summary>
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
