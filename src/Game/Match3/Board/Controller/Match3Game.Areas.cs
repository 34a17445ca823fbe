using BombRangeType = VxMatch3.GeneralSettings.BombRangeType;

namespace VxMatch3;

/// <content>
/// Finds the cells that powerups reach. Most queries return the same list: use the result before the next query.
/// </content>
public sealed partial class Match3Game
{
    /// <summary>The number of cells that a plain bomb reaches on each side.</summary>
    public const int BombReach = 2;

    private readonly List<Slot> affectingList = [];
    private readonly List<Slot> discoBallSlots = [];
    private readonly MaximumColorHelper maxColorHelper = new();

    public int SeekingMissleCrossRadius =>
        settings.generalSettings.seekingRangeType == GeneralSettings.SeekingRangeType.Normal ? 1 : 0;

    /// <summary>A square around the centre.</summary>
    public List<Slot> GetArea(IntVector2 centre, int radius)
    {
        affectingList.Clear();
        AddArea(centre, radius);
        return affectingList;
    }

    /// <summary>A diamond around the centre, despite the name.</summary>
    public List<Slot> GetCrossArea(IntVector2 centre, int radius)
    {
        affectingList.Clear();
        for (int dx = -radius; dx <= radius; dx++)
        {
            AddColumnPart(centre, dx, radius - Math.Abs(dx));
        }

        return affectingList;
    }

    /// <summary>A row and a column across the whole board, each widened by the radius on both sides.</summary>
    public List<Slot> GetCross(IntVector2 centre, int radius)
    {
        affectingList.Clear();
        AddArea(centre, radius);

        // The rest of the column.
        for (int x = centre.x - radius; x <= centre.x + radius; x++)
        {
            for (int y = 0; y < board.size.y; y++)
            {
                if (Math.Abs(y - centre.y) > radius)
                {
                    AddAffected(x, y);
                }
            }
        }

        // The rest of the row.
        for (int y = centre.y - radius; y <= centre.y + radius; y++)
        {
            for (int x = 0; x < board.size.x; x++)
            {
                if (Math.Abs(x - centre.x) > radius)
                {
                    AddAffected(x, y);
                }
            }
        }

        return affectingList;
    }

    public List<Slot> GetHorizontalLine(IntVector2 centre)
    {
        affectingList.Clear();
        for (int x = 0; x < board.size.x; x++)
        {
            AddAffected(x, centre.y);
        }

        return affectingList;
    }

    public List<Slot> GetVerticalLine(IntVector2 centre)
    {
        affectingList.Clear();
        for (int y = 0; y < board.size.y; y++)
        {
            AddAffected(centre.x, y);
        }

        return affectingList;
    }

    public List<Slot> GetBombArea(IntVector2 centre, int radius)
    {
        BombRangeType shape = settings.generalSettings.bombRangeType;
        if (shape == BombRangeType.Candy)
        {
            // A smaller square.
            radius = Math.Max(radius - 1, 0);
        }

        affectingList.Clear();
        for (int dx = -radius; dx <= radius; dx++)
        {
            int diamondReach = radius - Math.Abs(dx);
            int reach = shape switch
            {
                BombRangeType.Circle => Math.Min(diamondReach + 1, radius), // for radius 2, a square without corners
                BombRangeType.Diamond => diamondReach,
                BombRangeType.Full or BombRangeType.Candy => radius,
            };
            AddColumnPart(centre, dx, reach);
        }

        return affectingList;
    }

    public List<Slot> GetSeekingMissleArea(IntVector2 centre) => GetCrossArea(centre, SeekingMissleCrossRadius);

    public List<Slot> GetAreaOfEffect(ChipType chipType, IntVector2 centre)
    {
        switch (chipType)
        {
            case ChipType.Bomb:
                return GetBombArea(centre, BombReach);
            case ChipType.HorizontalRocket:
                return GetHorizontalLine(centre);
            case ChipType.VerticalRocket:
                return GetVerticalLine(centre);
            case ChipType.SeekingMissle:
                return GetSeekingMissleArea(centre);
            default:
                affectingList.Clear();
                return affectingList;
        }
    }

    public List<Slot> GetAllPlayingSlots()
    {
        affectingList.Clear();
        for (int i = 0; i < board.slots.Length; i++)
        {
            if (board.slots[i] is { } slot)
            {
                affectingList.Add(slot);
            }
        }

        return affectingList;
    }

    /// <summary>The cells that a disco ball hits when it is used on a colour.</summary>
    /// <param name="replaceWithBombs">Whether the disco ball turns the pieces into powerups first.</param>
    public List<Slot> SlotsInDiscoBallDestroy(ItemColor itemColor, bool replaceWithBombs)
    {
        discoBallSlots.Clear();
        for (int i = 0; i < board.slots.Length; i++)
        {
            if (board.slots[i] is { } slot && slot.CanParticipateInDiscoBombAffectedArea(itemColor, replaceWithBombs))
            {
                discoBallSlots.Add(slot);
            }
        }

        return discoBallSlots;
    }

    /// <summary>The same cells as <see cref="SlotsInDiscoBallDestroy"/>, in a new list for a preview.</summary>
    public List<Slot> SlotsThatCanParticipateInDiscoBallAffectedArea(ItemColor itemColor, bool replaceWithBombs)
    {
        List<Slot> found = [];
        for (int i = 0; i < board.sortedSlotsUpdateList.Count; i++)
        {
            Slot slot = board.sortedSlotsUpdateList[i];
            if (slot.CanParticipateInDiscoBombAffectedArea(itemColor, replaceWithBombs))
            {
                found.Add(slot);
            }
        }

        return found;
    }

    /// <summary>
    /// The most frequent colour on the board, for a disco ball that wasn't swapped with a coloured piece.
    /// </summary>
    public ItemColor BestItemColorForDiscoBomb(bool replaceWithBombs)
    {
        maxColorHelper.Clear();
        for (int i = 0; i < board.slots.Length; i++)
        {
            maxColorHelper.AddSlot(board.slots[i], replaceWithBombs);
        }

        return maxColorHelper.MaxColor.color;
    }

    private void AddArea(IntVector2 centre, int radius)
    {
        for (int dx = -radius; dx <= radius; dx++)
        {
            AddColumnPart(centre, dx, radius);
        }
    }

    private void AddColumnPart(IntVector2 centre, int dx, int reach)
    {
        for (int dy = -reach; dy <= reach; dy++)
        {
            AddAffected(centre.x + dx, centre.y + dy);
        }
    }

    private void AddAffected(int x, int y)
    {
        if (board.GetSlot(new IntVector2(x, y)) is { } slot)
        {
            affectingList.Add(slot);
        }
    }
}
