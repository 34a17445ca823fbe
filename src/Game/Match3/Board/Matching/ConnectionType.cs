namespace VxMatch3;

/// <summary>The shapes of equal pieces that make a match.</summary>
public enum ConnectionType
{
    Vertical = 0,
    Horizontal = 1,
    Square = 2,
}
