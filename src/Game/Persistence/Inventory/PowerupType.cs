namespace VxMatch3;

/// <summary>The tools that the player can use on a cell during a level.</summary>
public enum PowerupType
{
    /// <summary>Hits one cell.</summary>
    Hammer = 0,

    /// <summary>Clears a row and a column.</summary>
    PowerHammer = 1,
}
