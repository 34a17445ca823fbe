using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>The star that flies to a bought item, where it turns white.</summary>
public sealed class StarConsumeAnimationStar : Component
{
    public CanvasGroup mainGroup { get; } = new();

    public Image whiteOutImage { get; } =
        new("ui/star") { Adjustment = ColorAdjustment.Neutral with { Whiteness = 1 } };

    public static StarConsumeAnimationStar Create()
    {
        StarConsumeAnimationStar star = new();
        _ = Ui.Node(
            "Star",
            UiBox.Middle(112, 112),
            star,
            star.mainGroup,
            new Image("ui/star"),
            Ui.Node("Flash", UiBox.Fill(), star.whiteOutImage)
        );
        return star;
    }

    public void Init()
    {
        mainGroup.Alpha = 1;
        VxUtil.SetAlpha(whiteOutImage, 0);
    }
}
