namespace VxMatch3;

/// <summary>Previews the rows and columns that a mix with a rocket will clear.</summary>
public sealed class PowerCrossChipAffector : AreaChipAffector
{
    protected override AreaPreviewSettings settings => game.settings.powerCrossAffectorSettings;

    /// <param name="radius">Rows and columns on each side of the middle ones.</param>
    public void Init(Slot originSlot, Match3Game game, int radius)
    {
        Start(originSlot, game);
        bool hasOneBoltPerLine = inputSettings.useSimpleLineBolts;
        foreach (Slot? slot in game.board.slots)
        {
            if (slot is null || slot == originSlot || !IsInCross(slot.position - originSlot.position, radius))
            {
                continue;
            }

            Affect(slot);
            if (!hasOneBoltPerLine)
            {
                AddBolt(game.CreateLightingBoltChip(), StartOfBolt(slot.position, radius), slot);
            }
        }

        if (hasOneBoltPerLine)
        {
            AddLineBolts(IntVector2.up, radius);
            AddLineBolts(IntVector2.left, radius);
        }
    }

    public override void AddToInputAffectorExport(Match3Game.InputAffectorExport export) =>
        Export(export, originSlot, bolts);

    private static bool IsInCross(IntVector2 offset, int radius)
    {
        bool isInColumns = Math.Abs(offset.x) <= radius;
        bool isInRows = Math.Abs(offset.y) <= radius;
        return isInColumns || isInRows;
    }

    /// <summary>The start of the lightning to a target, on the middle row or column of the cross.</summary>
    private IntVector2 StartOfBolt(IntVector2 target, int radius)
    {
        IntVector2 origin = originSlot.position;
        int dx = Math.Abs(target.x - origin.x);
        int dy = Math.Abs(target.y - origin.y);
        if (dx == 0 || dy == 0)
        {
            return origin;
        }

        // Where rows and columns overlap, lightning runs along the row.
        bool isInRows = dy <= radius;
        return isInRows ? new IntVector2(origin.x, target.y) : new IntVector2(target.x, origin.y);
    }

    /// <summary>Adds lightning along neighbouring rows or columns, from the middle to both ends.</summary>
    /// <param name="across">The direction from one line to the next: up for rows.</param>
    private void AddLineBolts(IntVector2 across, int radius)
    {
        for (int i = -radius; i <= radius; i++)
        {
            IntVector2 start = originSlot.position + (across * i);
            AddLineBolt(start, across.orthogonal);
            AddLineBolt(start, -across.orthogonal);
        }
    }

    private void AddLineBolt(IntVector2 start, IntVector2 direction)
    {
        Slot? first = game.FirstSlotOnDirection(start, direction);
        Slot? last = first is null ? null : game.LastSlotOnDirection(first, direction);
        if (last is not null)
        {
            AddBolt(game.CreateLightingBoltChip(), start, last);
        }
    }
}
