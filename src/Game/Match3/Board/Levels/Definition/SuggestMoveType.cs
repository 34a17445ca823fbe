namespace VxMatch3;

/// <summary>Which move a level's hint prefers.</summary>
public enum SuggestMoveType
{
    /// <summary>The best move.</summary>
    Normal = 0,
    BombsFirst = 1,
    HorizontalVerticalMissleFirst = 2,
    SeekingMissleFirst = 3,
    PreferBombs = 4,

    /// <summary>A plain match that serves a goal.</summary>
    MatchesWithoutPowerupCreate = 5,

    /// <summary>Any move; but the best one at the second move, and when few moves or items are left.</summary>
    GoodOnFirstAndLast2 = 6,
}
