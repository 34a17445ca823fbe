using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Where a widget stands in a wide window. In an upright one it keeps the rectangle that it was made with.</summary>
public sealed class WidePlace(Func<ScreenShape, (UiBox Box, float Scale)> place) : Component, IFollowsShape
{
    private UiBox? upright;

    public WidePlace(UiBox box, float scale = 1)
        : this(_ => (box, scale)) { }

    /// <summary>In the middle of the space to the left of the board.</summary>
    public static WidePlace Left(float width, float height, float up = 0) => Beside(-1, width, height, up, 1);

    public static WidePlace Right(float width, float height, float up = 0, float scale = 1) =>
        Beside(1, width, height, up, scale);

    public void Follow(ScreenShape shape)
    {
        UiBox own = Object.Get<UiBox>()!;
        upright ??= Copy(own, new UiBox());
        (UiBox box, float scale) = shape.IsWide ? place(shape) : (upright, 1);
        Copy(box, own);
        Object.LocalScale = new Vector3(scale, scale, 1);
    }

    private static WidePlace Beside(int side, float width, float height, float up, float scale) =>
        new(shape => (UiBox.Middle(width, height, side * (shape.Width - shape.Side) / 2, up), scale * shape.SideScale));

    private static UiBox Copy(UiBox from, UiBox to)
    {
        (to.AnchorMin, to.AnchorMax) = (from.AnchorMin, from.AnchorMax);
        (to.SizeDelta, to.AnchoredPosition) = (from.SizeDelta, from.AnchoredPosition);
        return to;
    }
}
