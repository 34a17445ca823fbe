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

    /// <summary>Powerups and pickups; in level data: the colour is chosen when the board is filled.</summary>
    Unknown = 100,

    /// <summary>Goals of things that have no colour.</summary>
    Uncolored = 101,
    Universal = 102,

    /// <summary>A goal of plain pieces that takes them all.</summary>
    AnyColor = 103,

    /// <summary>Level data only: the colour is chosen when the board is filled.</summary>
    RandomColor = 104,
}
