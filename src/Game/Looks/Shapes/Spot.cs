using System.Numerics;
using Corvella.Engine;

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

    /// <summary>Puts a control on one spot in an upright window, and on another where there is room beside the scene.</summary>
    public static SceneObject At(SceneObject control, Spot upright, Spot wide) =>
        Ui.Node(
            "Place of " + control.Name,
            upright.AsBox().Box,
            new WidePlace(shape => (shape.HasRoomBesideScene ? wide : upright).AsBox()),
            control
        );

    private (UiBox Box, float Scale) AsBox()
    {
        UiBox box = UiBox.Middle(1080, 160, Right, Up);
        box.AnchorMin = box.AnchorMax = Anchor;
        return (box, Scale);
    }
}
