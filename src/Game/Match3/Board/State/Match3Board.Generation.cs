using ChipSetting = VxMatch3.LevelDefinition.ChipGenerationSettings.ChipSetting;

namespace VxMatch3;

public sealed partial class Match3Board
{
    private const int DefaultColorCount = 5;

    public int RandomRange(int min, int max) => randomProvider.Range(min, max);

    public float RandomRange(float min, float max) => randomProvider.Range(min, max);

    /// <summary>
    /// Draws a piece from a generator's own table. The type <c>Unknown</c> means that the level's table is to be used.
    /// </summary>
    public ChipCreateParams RandomChip(GeneratorSlotSettings? settings)
    {
        ChipCreateParams nothing = new(ChipType.Unknown, ItemColor.Red);
        if (settings == null || settings.chipSettings.Count == 0)
        {
            return nothing;
        }

        if (settings.weight < RandomRange(0, 100))
        {
            return nothing;
        }

        ChipSetting chosen = WeightedChoice(settings.chipSettings);
        return new ChipCreateParams(chosen.chipType, chosen.itemColor, settings.hasIce, settings.iceLevel);
    }

    /// <summary>Draws a piece from the level's table. <paramref name="colorToIgnore"/> has no effect.</summary>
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

    /// <summary>The drawn colour; a random one if the drawn piece has none, such as a powerup.</summary>
    public ItemColor PieceColor(ItemColor drawn) => drawn.IsPieceColor() ? drawn : RandomAvailableColor();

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
