using System.Numerics;

namespace Corvella.Framework;

/// <summary>Where a control's middle stands, in canvas units from a point of the window, and how large it is there.</summary>
public readonly record struct Spot(Vector2 Anchor, float Right, float Up, float Scale = 1)
{
    public static readonly Vector2 Top = new(0.5f, 1);
    public static readonly Vector2 TopLeft = new(0, 1);
    public static readonly Vector2 TopRight = new(1, 1);
    public static readonly Vector2 Bottom = new(0.5f, 0);
    public static readonly Vector2 BottomLeft = new(0, 0);
    public static readonly Vector2 BottomRight = new(1, 0);
}
