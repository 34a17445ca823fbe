namespace VxMatch3;

/// <summary>A quarter of a cell.</summary>
public enum TilePosition
{
    BottomLeft = 0,
    BottomRight = 1,
    TopLeft = 2,
    TopRight = 3,
}
