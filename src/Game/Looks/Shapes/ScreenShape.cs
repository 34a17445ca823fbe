using System.Numerics;
using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>How a window is shared out: controls above and below the board or scene, or beside it.</summary>
/// <param name="Width">Of the window, in canvas units.</param>
public readonly record struct ScreenShape(float Width)
{
    /// <summary>Height of the board's room in a wide window, and its width where the window has enough.</summary>
    public const float BoardRoom = 1780;

    private const float LeastWideWidth = 2200;
    private const float LeastWidthBesideScene = 2600;
    private const float LeastSide = 480;
    private const float RoomySide = 730;

    public static ScreenShape Current
    {
        get
        {
            Vector2 screen = Host.Current.ScreenSize;
            return new ScreenShape(Math.Max(screen.X * Canvas.UsualSize.Y / Math.Max(screen.Y, 1), Canvas.UsualSize.X));
        }
    }

    public bool IsWide => Width >= LeastWideWidth;

    /// <summary>A room or a car is wider than a board, so controls move beside it later.</summary>
    public bool HasRoomBesideScene => Width >= LeastWidthBesideScene;

    /// <summary>What is left to the panels on each side of the board.</summary>
    public float Side => Math.Max((Width - BoardRoom) / 2, LeastSide);

    /// <summary>Panels shrink with the space that they stand in.</summary>
    public float SideScale => Math.Min(Side / RoomySide, 1);
}
