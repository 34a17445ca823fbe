namespace VxMatch3;

/// <summary>Which move a level's hint prefers.</summary>
public enum SuggestMoveType
{
    /// <summary>The best one.</summary>
    Normal = 0,
    BombsFirst = 1,
    HorizontalVerticalMissleFirst = 2,
    SeekingMissleFirst = 3,
    PreferBombs = 4,

    /// <summary>A plain match that serves a goal.</summary>
    MatchesWithoutPowerupCreate = 5,

    /// <summary>Any; but the best one after the first move, and when little is left to do or to do it with.</summary>
    GoodOnFirstAndLast2 = 6,
}
