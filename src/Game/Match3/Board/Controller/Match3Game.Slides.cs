using System.Collections;
using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

public sealed partial class Match3Game
{
    /// <summary>The board slides in from aside.</summary>
    public void StartInAnimation()
    {
        WinScreenBoardInAnimation slide = settings.winScreenInAnimation;
        if (!boardContainer.IsAlive())
        {
            return;
        }

        Vector3 rest = boardContainer.LocalPosition;
        animationEnum = Slide(
            boardContainer,
            slide.duration,
            slide.curve,
            (rest + slide.offset, rest),
            (slide.scale, boardContainer.LocalScale)
        );
        StepFrameAnimation();
    }

    /// <summary>The board makes room for the win screen.</summary>
    public void StartWinScreenBoardAnimation()
    {
        WinScreenBoardOutAnimation slide = settings.winScreenBoardOutAnimation;
        if (!boardContainer.IsAlive())
        {
            return;
        }

        Vector3 rest = boardContainer.LocalPosition;
        Vector3 scale = boardContainer.LocalScale;
        animationEnum = Slide(
            boardContainer,
            slide.duration,
            slide.outCurve,
            (rest, rest + slide.offset),
            (scale, scale)
        );
    }

    private static IEnumerator Slide(
        SceneObject container,
        float duration,
        Curve? curve,
        (Vector3 From, Vector3 To) position,
        (Vector3 From, Vector3 To) scale
    )
    {
        for (float time = 0f; time <= duration; )
        {
            time += Host.Current.Clock.Delta;
            float t = curve.At(duration > 0f ? Math.Clamp(time / duration, 0f, 1f) : 0f);
            container.LocalPosition = position.From + t * (position.To - position.From);
            container.LocalScale = scale.From + t * (scale.To - scale.From);
            yield return null;
        }
    }
}
