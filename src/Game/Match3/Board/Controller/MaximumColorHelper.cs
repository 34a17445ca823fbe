namespace VxMatch3;

/// <summary>Finds the most frequent colour among the board's pieces.</summary>
public sealed class MaximumColorHelper
{
    public readonly List<Color> colorList = [];

    /// <summary>The most frequent colour; if several are, the one added first.</summary>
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

    /// <summary>A colour, and the number of pieces that have it.</summary>
    public readonly record struct Color(ItemColor color, int count);
}
