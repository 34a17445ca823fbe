namespace VxMatch3;

/// <summary>Whether a level has a cell at a position.</summary>
public enum SlotType
{
    Empty = 0,
    PlayingSpace = 1,
}
