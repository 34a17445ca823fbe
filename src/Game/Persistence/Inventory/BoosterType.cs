namespace VxMatch3;

/// <summary>The boosters that a player can take into a level.</summary>
public enum BoosterType
{
    BombBooster = 0,
    DiscoBooster = 1,

    /// <summary>The only rocket among the boosters.</summary>
    VerticalRocketBooster = 2,
    SeekingMissle = 3,
}
