namespace VxMatch3;

/// <summary>The shapes in which pieces of one colour match.</summary>
public enum ConnectionType
{
    Vertical = 0,
    Horizontal = 1,
    Square = 2,
}
