namespace VxMatch3;

/// <summary>Finds the most frequent colour among the board's pieces.</summary>
public sealed class MaximumColorHelper
{
    public readonly List<Color> colorList = [];

    /// <summary>The most frequent colour. Among equally frequent colours, the first that was added.</summary>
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

    /// <summary>Counts the piece of a cell, if a disco ball can hit the piece.</summary>
    public void AddSlot(Slot? slot, bool replaceWithBombs)
    {
        if (slot?.chip is not { canFormColorMatches: true } chip)
        {
            return;
        }

        if (slot.CanParticipateInDiscoBombAffectedArea(chip.itemColor, replaceWithBombs))
        {
            AddColor(chip.itemColor);
        }
    }

    public void AddColor(ItemColor color)
    {
        for (int i = 0; i < colorList.Count; i++)
        {
            if (colorList[i].color == color)
            {
                colorList[i] = new Color(color, colorList[i].count + 1);
                return;
            }
        }

        colorList.Add(new Color(color, count: 1));
    }

    /// <summary>A colour, and the number of pieces that have it.</summary>
    public readonly record struct Color(ItemColor color, int count);
}
