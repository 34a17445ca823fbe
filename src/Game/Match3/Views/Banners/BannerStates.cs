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

    /// <summary>Creates an animator that lets a banner swing in and shrink away.</summary>
    public static Animator Create(CanvasGroup group) =>
        new()
        {
            States =
            [
                new(Initial, 0, _ => Pose(group, 0.5f, 0)),
                new(In, 0.35f, t => Pose(group, 0.5f + (0.5f * Curve.EaseOutBack.Evaluate(t)), Math.Min(t * 3, 1))),
                new(Out, 0.25f, t => Pose(group, 1 - (0.3f * Curve.EaseIn.Evaluate(t)), 1 - t)),
            ],
        };

    public static IEnumerator Show(Animator animator)
    {
        animator.Object.SetActive(true);
        animator.Play(In);
        do
        {
            yield return null;
        } while (IsIn(animator, In));
    }

    public static IEnumerator Hide(Animator animator)
    {
        animator.Play(Out);
        do
        {
            yield return null;
        } while (IsIn(animator, Out));

        animator.Object.SetActive(false);
    }

    private static void Pose(CanvasGroup group, float scale, float alpha)
    {
        group.Object.LocalScale = new Vector3(scale);
        group.Alpha = alpha;
    }

    private static bool IsIn(Animator animator, string state) =>
        animator.CurrentName == state && animator.NormalizedTime < 1;
}
