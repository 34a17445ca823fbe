namespace VxMatch3;

/// <summary>Which move a level's hint prefers.</summary>
public enum SuggestMoveType
{
    Normal = 0,
    BombsFirst = 1,
    HorizontalVerticalMissleFirst = 2,
    SeekingMissleFirst = 3,
    PreferBombs = 4,
    MatchesWithoutPowerupCreate = 5,
    GoodOnFirstAndLast2 = 6,
}
