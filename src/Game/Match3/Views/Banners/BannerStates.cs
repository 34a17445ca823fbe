using System.Collections;
using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Shows and hides banners. The constants name the states of a banner's animator.</summary>
internal static class BannerStates
{
    public const string Initial = "InitialState";
    public const string In = "InAnimation";
    public const string Out = "OutAnimation";

    public static Animator Create(CanvasGroup group) =>
        new()
        {
            States =
            [
                new(Initial, Duration: 0, _ => Pose(group, scale: 0.5f, alpha: 0)),
                new(In, Duration: 0.35f, t => SwingIn(group, t)),
                new(Out, Duration: 0.25f, t => ShrinkAway(group, t)),
            ],
        };

    public static IEnumerator Show(Animator animator)
    {
        animator.Object.SetActive(true);
        animator.Play(In);
        do
        {
            yield return null;
        } while (IsPlaying(animator, In));
    }

    public static IEnumerator Hide(Animator animator)
    {
        animator.Play(Out);
        do
        {
            yield return null;
        } while (IsPlaying(animator, Out));

        animator.Object.SetActive(false);
    }

    private static void SwingIn(CanvasGroup group, float t)
    {
        float scale = 0.5f + (0.5f * Curve.EaseOutBack.Evaluate(t));
        Pose(group, scale, alpha: Math.Min(t * 3, 1));
    }

    private static void ShrinkAway(CanvasGroup group, float t)
    {
        float scale = 1 - (0.3f * Curve.EaseIn.Evaluate(t));
        Pose(group, scale, alpha: 1 - t);
    }

    private static void Pose(CanvasGroup group, float scale, float alpha)
    {
        group.Object.LocalScale = new Vector3(scale);
        group.Alpha = alpha;
    }

    private static bool IsPlaying(Animator animator, string state) =>
        animator.CurrentName == state && animator.NormalizedTime < 1;
}
