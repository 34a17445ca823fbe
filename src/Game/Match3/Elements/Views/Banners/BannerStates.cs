using System.Collections;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>How a banner comes and goes: its animator has a state for each, by these names.</summary>
internal static class BannerStates
{
    public const string Initial = "InitialState";
    public const string In = "InAnimation";
    public const string Out = "OutAnimation";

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

    private static bool IsIn(Animator animator, string state) =>
        animator.CurrentName == state && animator.NormalizedTime < 1;
}
