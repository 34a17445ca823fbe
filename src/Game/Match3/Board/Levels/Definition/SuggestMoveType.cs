namespace VxMatch3;

/// <summary>Which move a level's hint prefers.</summary>
public enum SuggestMoveType
{
    /// <summary>The best move.</summary>
    Normal = 0,
    BombsFirst = 1,

    /// <summary>Matches that make a rocket.</summary>
    HorizontalVerticalMissleFirst = 2,
    SeekingMissleFirst = 3,

    /// <summary>Matches that make a powerup, disco balls before bombs.</summary>
    PreferBombs = 4,

    /// <summary>A plain match that serves a goal.</summary>
    MatchesWithoutPowerupCreate = 5,

    /// <summary>Despite its name, the best move on the second turn and near the end, else any move.</summary>
    GoodOnFirstAndLast2 = 6,
}
