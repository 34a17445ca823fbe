namespace VxMatch3;

/// <summary>Previews what a bomb, a pair of bombs or a missile's take-off will hit.</summary>
public sealed class BombChipAffector : AreaChipAffector
{
    /// <summary>Which cells are looked at.</summary>
    public enum PowerupType
    {
        Block = 0,
        Bomb = 1,
        Seeking = 2,
    }

    protected override AreaPreviewSettings settings => game.settings.seekingMissleAffectorSettings;

    /// <param name="doPlus">Counts the distance along rows and columns.</param>
    public void Init(Slot originSlot, Match3Game game, int radius, bool doPlus, PowerupType type)
    {
        Start(originSlot, game);
        foreach (Slot slot in GetCandidates(type, radius))
        {
            IntVector2 way = slot.position - originSlot.position;
            int dx = Math.Abs(way.x);
            int dy = Math.Abs(way.y);
            if ((doPlus ? dx + dy : Math.Max(dx, dy)) > radius)
            {
                continue;
            }

            Affect(slot);
            if (doPlus || !inputSettings.disableBombLighting)
            {
                AddBolt(game.CreateLightingBoltPowerup(), slot);
            }
        }
    }

    private List<Slot> GetCandidates(PowerupType type, int radius) =>
        type switch
        {
            PowerupType.Seeking => game.GetSeekingMissleArea(originSlot.position),
            PowerupType.Bomb => game.GetBombArea(originSlot.position, radius),
            _ => game.GetArea(originSlot.position, radius),
        };
}
