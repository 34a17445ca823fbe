using System.Collections;
using System.Numerics;

namespace VxMatch3;

/// <content>The game doesn't use these: a board is there at once.</content>
public sealed partial class Match3Game
{
    /// <summary>The board slides in from aside.</summary>
    public void StartInAnimation()
    {
        animationEnum = DoStartInAnimation(settings.winScreenInAnimation);
        StepFrameAnimation();
    }

    private IEnumerator DoStartInAnimation(WinScreenBoardInAnimation slide) =>
        Slide(slide.duration, slide.curve, t => Pose(slide.offset * (1 - t), Vector3.Lerp(slide.scale, restScale, t)));
}
