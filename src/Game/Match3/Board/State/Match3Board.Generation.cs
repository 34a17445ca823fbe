using ChipSetting = VxMatch3.LevelDefinition.ChipGenerationSettings.ChipSetting;

namespace VxMatch3;

public sealed partial class Match3Board
{
    private const int DefaultColorCount = 5;

    public int RandomRange(int min, int max) => randomProvider.Range(min, max);

    public float RandomRange(float min, float max) => randomProvider.Range(min, max);

    /// <summary>
    /// Chooses a piece from a generator's own table. Returns the type <c>Unknown</c> if the caller must use the level's
    /// table instead.
    /// </summary>
    public ChipCreateParams RandomChip(GeneratorSlotSettings? settings)
    {
        ChipCreateParams useLevelTable = new(ChipType.Unknown, ItemColor.Red);
        if (settings == null || settings.chipSettings.Count == 0)
        {
            return useLevelTable;
        }

        // The weight is roughly the percentage of pieces from this table.
        bool isFromThisTable = RandomRange(0, 100) <= settings.weight;
        if (!isFromThisTable)
        {
            return useLevelTable;
        }

        ChipSetting chosen = WeightedChoice(settings.chipSettings);
        return new ChipCreateParams(chosen.chipType, chosen.itemColor, settings.hasIce, settings.iceLevel);
    }

    /// <summary>Chooses a piece from the level's table. <paramref name="colorToIgnore"/> has no effect.</summary>
    public ChipCreateParams RandomChip(ItemColor colorToIgnore)
    {
        if (!generationSettings.isConfigured)
        {
            return new ChipCreateParams(ChipType.Chip, RandomAvailableColor());
        }

        ChipSetting chosen = WeightedChoice(generationSettings.chipSettings);
        return new ChipCreateParams(chosen.chipType, chosen.itemColor);
    }

    public ItemColor RandomColor(ItemColor colorToIgnore) => PieceColor(RandomChip(colorToIgnore).itemColor);

    /// <summary>The chosen colour, or a random colour if the chosen piece has no colour.</summary>
    public ItemColor PieceColor(ItemColor chosen) => chosen.IsPieceColor() ? chosen : RandomAvailableColor();

    /// <summary>A random colour of the level, all of them equally likely.</summary>
    public ItemColor RandomAvailableColor()
    {
        if (availableColors.Count == 0)
        {
            return (ItemColor)RandomRange(0, DefaultColorCount);
        }

        return availableColors[RandomRange(0, availableColors.Count)];
    }

    private ChipSetting WeightedChoice(List<ChipSetting> entries)
    {
        float sum = 0f;
        for (int i = 0; i < entries.Count; i++)
        {
            sum += entries[i].weight;
        }

        // Subtract weights from a random part of the sum until nothing is left.
        float rest = RandomRange(0f, sum);
        for (int i = 0; i < entries.Count - 1; i++)
        {
            rest -= entries[i].weight;
            if (rest <= 0f)
            {
                return entries[i];
            }
        }

        return entries[^1];
    }
}
