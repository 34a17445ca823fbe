namespace VxMatch3;

/// <summary>Finds the colour that most of the board's pieces have.</summary>
public sealed class MaximumColorHelper
{
    public readonly List<Color> colorList = [];

    /// <summary>The highest count; the colour that was met first wins a tie.</summary>
    public Color MaxColor
    {
        get
        {
            Color max = default;
            for (int i = 0; i < colorList.Count; i++)
            {
                if (colorList[i].count > max.count)
                {
                    max = colorList[i];
                }
            }

            return max;
        }
    }

    public void Clear() => colorList.Clear();

    public void AddSlot(Slot? slot, bool replaceWithBombs)
    {
        if (
            slot?.chip is { canFormColorMatches: true } chip
            && slot.CanParticipateInDiscoBombAffectedArea(chip.itemColor, replaceWithBombs)
        )
        {
            AddColor(chip.itemColor);
        }
    }

    public void AddColor(ItemColor color)
    {
        for (int i = 0; i < colorList.Count; i++)
        {
            if (colorList[i].color != color)
            {
                continue;
            }

            colorList[i] = new Color(color, colorList[i].count + 1);
            return;
        }

        colorList.Add(new Color(color, 1));
    }

    /// <summary>How many pieces have a colour.</summary>
    public readonly record struct Color(ItemColor color, int count);
}
