using System.Numerics;

namespace Corvella.Engine;

/// <content>The usual ways to hang a rectangle into its parent.</content>
public sealed partial class UiBox
{
    /// <summary>As large as the parent, less a margin on each side.</summary>
    public static UiBox Fill(float margin = 0) => Fill(margin, margin, margin, margin);

    public static UiBox Fill(float left, float bottom, float right, float top) =>
        new()
        {
            AnchorMin = Vector2.Zero,
            AnchorMax = Vector2.One,
            OffsetMin = new Vector2(left, bottom),
            OffsetMax = new Vector2(-right, -top),
        };

    /// <summary>Some way to the right of the parent's middle and up from it.</summary>
    public static UiBox Middle(float width, float height, float right = 0, float up = 0) =>
        Hang(0.5f, 0.5f, width, height, right, up);

    /// <summary>Under the middle of the parent's upper edge, some way down.</summary>
    public static UiBox Top(float width, float height, float down = 0, float right = 0) =>
        Hang(0.5f, 1, width, height, right, -down);

    public static UiBox Bottom(float width, float height, float up = 0, float right = 0) =>
        Hang(0.5f, 0, width, height, right, up);

    public static UiBox Left(float width, float height, float right = 0, float up = 0) =>
        Hang(0, 0.5f, width, height, right, up);

    public static UiBox Right(float width, float height, float left = 0, float up = 0) =>
        Hang(1, 0.5f, width, height, -left, up);

    public static UiBox TopLeft(float width, float height, float right = 0, float down = 0) =>
        Hang(0, 1, width, height, right, -down);

    public static UiBox TopRight(float width, float height, float left = 0, float down = 0) =>
        Hang(1, 1, width, height, -left, -down);

    public static UiBox BottomLeft(float width, float height, float right = 0, float up = 0) =>
        Hang(0, 0, width, height, right, up);

    public static UiBox BottomRight(float width, float height, float left = 0, float up = 0) =>
        Hang(1, 0, width, height, -left, up);

    /// <summary>As wide as the parent, on its upper edge.</summary>
    public static UiBox TopBar(float height, float down = 0) =>
        new()
        {
            AnchorMin = new Vector2(0, 1),
            AnchorMax = Vector2.One,
            OffsetMin = new Vector2(0, -down - height),
            OffsetMax = new Vector2(0, -down),
        };

    /// <summary>As wide as the parent, on its lower edge.</summary>
    public static UiBox BottomBar(float height, float up = 0) =>
        new()
        {
            AnchorMin = Vector2.Zero,
            AnchorMax = new Vector2(1, 0),
            OffsetMin = new Vector2(0, up),
            OffsetMax = new Vector2(0, up + height),
        };

    /// <summary>The rectangle touches the anchor with the same side or corner of its own, but turns and grows about its middle.</summary>
    private static UiBox Hang(float x, float y, float width, float height, float right, float up)
    {
        Vector2 anchor = new(x, y);
        Vector2 size = new(width, height);
        return new UiBox
        {
            AnchorMin = anchor,
            AnchorMax = anchor,
            SizeDelta = size,
            AnchoredPosition = new Vector2(right, up) + ((new Vector2(0.5f) - anchor) * size),
        };
    }
}
