namespace Corvella.Engine;

/// <summary>
/// The width or the height of a frame, and the picture's lengths in the same direction. "Low" is left or down, "High"
/// is right or up.
/// </summary>
internal readonly record struct FrameSide(
    float Start,
    float Length,
    float PictureLength,
    float LowOutset,
    float HighOutset,
    float LowBorder,
    float HighBorder,
    float Uv,
    float UvLength
)
{
    public static FrameSide Across(Rect frame, Sprite sprite) =>
        new(
            frame.Left,
            frame.Width,
            sprite.Size.X,
            sprite.Outset.Left,
            sprite.Outset.Right,
            sprite.Border.Left,
            sprite.Border.Right,
            sprite.Region.Left,
            sprite.Region.Width
        );

    public static FrameSide Up(Rect frame, Sprite sprite) =>
        new(
            frame.Bottom,
            frame.Height,
            sprite.Size.Y,
            sprite.Outset.Bottom,
            sprite.Outset.Top,
            sprite.Border.Bottom,
            sprite.Border.Top,
            sprite.Region.Bottom,
            sprite.Region.Height
        );
}
