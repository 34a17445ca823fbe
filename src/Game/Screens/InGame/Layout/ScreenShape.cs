namespace VxMatch3;

/// <summary>How the game screen shares out a window: panels above and below the board, or beside it.</summary>
/// <param name="Width">Of the window, in canvas units.</param>
public readonly record struct ScreenShape(float Width)
{
    /// <summary>Height of the board's room in a wide window, and its width where the window has enough.</summary>
    public const float BoardRoom = 1780;

    private const float LeastWideWidth = 2200;
    private const float LeastSide = 480;
    private const float RoomySide = 730;

    public bool IsWide => Width >= LeastWideWidth;

    /// <summary>What is left to the panels on each side of the board.</summary>
    public float Side => Math.Max((Width - BoardRoom) / 2, LeastSide);

    /// <summary>Panels shrink with the space that they stand in.</summary>
    public float SideScale => Math.Min(Side / RoomySide, 1);
}
