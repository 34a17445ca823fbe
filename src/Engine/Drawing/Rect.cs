using System.Numerics;

namespace Corvella.Engine;

/// <summary>An upright rectangle, y up.</summary>
public readonly record struct Rect(float Left, float Bottom, float Width, float Height)
{
    public float Right => Left + Width;

    public float Top => Bottom + Height;

    public Vector2 Size => new(Width, Height);

    public Vector2 Center => new(Left + (Width / 2), Bottom + (Height / 2));

    public static Rect Around(Vector2 center, Vector2 size) =>
        new(center.X - (size.X / 2), center.Y - (size.Y / 2), size.X, size.Y);

    /// <summary>Returns the rectangle of this size whose pivot (0..1 from its lower left) is at (0, 0).</summary>
    public static Rect FromPivot(Vector2 pivot, Vector2 size) =>
        new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);

    public bool Contains(Vector2 point) => point.X >= Left && point.X < Right && point.Y >= Bottom && point.Y < Top;

    /// <summary>Returns the common area. Its width or height is 0 if there is none.</summary>
    public Rect Overlap(Rect other)
    {
        float left = Math.Max(Left, other.Left);
        float bottom = Math.Max(Bottom, other.Bottom);
        float right = Math.Min(Right, other.Right);
        float top = Math.Min(Top, other.Top);
        return new Rect(left, bottom, Math.Max(0, right - left), Math.Max(0, top - bottom));
    }
}
