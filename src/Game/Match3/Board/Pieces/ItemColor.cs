namespace VxMatch3;

/// <summary>The colour of a piece, of a goal or of a cell in level data.</summary>
public enum ItemColor
{
    Red = 0,
    Green = 1,
    Blue = 2,
    Yellow = 3,
    Purple = 4,
    Orange = 5,
    AdditionalElement = 6,
    Turqoise = 7,
    Brown = 8,
    Magenta = 9,
    Gray = 10,

    /// <summary>No colour, as for powerups and pickups, or no colour yet.</summary>
    Unknown = 100,

    /// <summary>The colour of goals whose items have no colour.</summary>
    Uncolored = 101,

    /// <summary>Unused by the game.</summary>
    Universal = 102,

    /// <summary>The colour of a goal that counts plain pieces of all colours.</summary>
    AnyColor = 103,

    /// <summary>Level data only: a colour that is chosen when the board is filled.</summary>
    RandomColor = 104,
}
