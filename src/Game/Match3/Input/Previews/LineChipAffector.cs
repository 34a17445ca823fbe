namespace VxMatch3;

/// <summary>Previews the row or column that a rocket will clear.</summary>
public sealed class LineChipAffector : AreaChipAffector
{
    protected override AreaPreviewSettings settings => game.settings.powerLineAffectorSettings;

    public void Init(Slot originSlot, Match3Game game, IntVector2 direction)
    {
        Start(originSlot, game);
        bool hasBoltForEachSlot = !inputSettings.disableLightingInAffectors && !inputSettings.useSimpleLineBolts;
        foreach (Slot? slot in game.board.slots)
        {
            if (slot is null || !IsOnLine(slot.position - originSlot.position, direction))
            {
                continue;
            }

            Affect(slot);
            if (hasBoltForEachSlot)
            {
                AddBolt(game.CreateLightingBoltPowerup(), slot);
            }
        }

        if (inputSettings.useSimpleLineBolts)
        {
            AddBoltToEnd(direction);
            AddBoltToEnd(-direction);
        }
    }

    public override void AddToInputAffectorExport(Match3Game.InputAffectorExport export) =>
        Export(export, originSlot, bolts);

    private static bool IsOnLine(IntVector2 offset, IntVector2 direction)
    {
        bool isVertical = direction.y != 0;
        return isVertical ? offset.x == 0 : offset.y == 0;
    }

    private void AddBoltToEnd(IntVector2 direction)
    {
        Slot? end = game.LastSlotOnDirection(originSlot, direction);
        if (end is not null && end != originSlot)
        {
            AddBolt(game.CreateLightingBoltPowerup(), end);
        }
    }
}
