namespace VxMatch3;

/// <summary>The boosters that a player can take into a level.</summary>
public enum BoosterType
{
    BombBooster = 0,
    DiscoBooster = 1,

    /// <summary>A rocket. There is no horizontal rocket booster.</summary>
    VerticalRocketBooster = 2,
    SeekingMissle = 3,
}
