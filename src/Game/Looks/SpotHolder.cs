using System.Numerics;
using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Carries a control to one spot in an upright window, and to another where there is room beside the scene.</summary>
public sealed class SpotHolder(Spot upright, Spot wide) : Component
{
    public static bool IsWide =>
        Host.Current.ScreenSize is var screen && screen.X * Canvas.UsualSize.Y >= screen.Y * 2600;

    public static SceneObject At(SceneObject control, Spot upright, Spot wide) =>
        Ui.Node("Place of " + control.Name, UiBox.Middle(1080, 160), new SpotHolder(upright, wide), control);

    protected override void OnEnable() => Update();

    protected override void Update()
    {
        Spot spot = IsWide ? wide : upright;
        UiBox box = Object.Scaled(spot.Scale).Get<UiBox>()!;
        (box.AnchorMin, box.AnchorMax) = (spot.Anchor, spot.Anchor);
        box.AnchoredPosition = new Vector2(spot.Right, spot.Up);
    }
}
