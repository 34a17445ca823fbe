namespace VxMatch3;

/// <summary>A line or a 2x2 square of cells whose pieces have one colour.</summary>
public sealed class Connection
{
    public readonly List<Slot> slotsList = [];
    public ConnectionType type;

    public bool isUsable => slotsList.Count >= (type == ConnectionType.Square ? 4 : 3);

    public ItemColor itemColor => slotsList.Count > 0 ? slotsList[0].chip!.itemColor : ItemColor.Unknown;

    /// <summary>Whether the piece can continue the line. An empty line accepts any colour.</summary>
    public bool IsChipAcceptable(Chip? chip)
    {
        if (chip is not { canFormColorMatches: true })
        {
            return false;
        }

        return slotsList.Count == 0 || chip.itemColor == itemColor;
    }

    public bool ContainsPosition(IntVector2 position)
    {
        foreach (Slot slot in slotsList)
        {
            if (slot.position == position)
            {
                return true;
            }
        }

        return false;
    }

    public bool IsIntersecting(Connection c)
    {
        foreach (Slot slot in slotsList)
        {
            if (c.ContainsPosition(slot.position))
            {
                return true;
            }
        }

        return false;
    }

    public void Clear() => slotsList.Clear();

    public void CopyFrom(Connection c)
    {
        slotsList.Clear();
        slotsList.AddRange(c.slotsList);
        type = c.type;
    }
}
