using System.Numerics;
using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>
/// The position of a control's centre, in canvas units from an anchor in the window, and the control's scale.
/// </summary>
public readonly record struct Spot(Vector2 Anchor, float Right, float Up, float Scale = 1)
{
    public static readonly Vector2 Top = new(0.5f, 1);
    public static readonly Vector2 TopLeft = new(0, 1);
    public static readonly Vector2 TopRight = new(1, 1);
    public static readonly Vector2 Bottom = new(0.5f, 0);
    public static readonly Vector2 BottomLeft = new(0, 0);
    public static readonly Vector2 BottomRight = new(1, 0);

    /// <summary>
    /// Puts a control at <paramref name="wide"/> if the window has space beside the scene, otherwise at
    /// <paramref name="upright"/>.
    /// </summary>
    public static SceneObject At(SceneObject control, Spot upright, Spot wide)
    {
        WideLayout layout = new(shape => shape.HasSpaceBesideScene ? wide.AsBox() : upright.AsBox());
        return Ui.Node("Place of " + control.Name, upright.AsBox().Box, layout, control);
    }

    /// <summary>Returns a rectangle around the position, as large as the player's counters.</summary>
    private (UiBox Box, float Scale) AsBox()
    {
        UiBox box = UiBox.Middle(1080, 160, Right, Up);
        box.AnchorMin = Anchor;
        box.AnchorMax = Anchor;
        return (box, Scale);
    }
}
