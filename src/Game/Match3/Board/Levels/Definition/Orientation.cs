namespace VxMatch3;

/// <summary>How a buried element lies.</summary>
public enum Orientation
{
    Horizontal = 0,
    Vertical = 1,
}
