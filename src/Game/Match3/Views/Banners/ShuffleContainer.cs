using System.Collections;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>The banner over a board during a reshuffle. The action of the reshuffle runs the routines.</summary>
public sealed class ShuffleContainer : Component
{
    public required Animator animator { get; init; }

    public void Reset() => animator.Play(BannerStates.Initial);

    public IEnumerator DoShow() => BannerStates.Show(animator);

    public IEnumerator DoHide() => BannerStates.Hide(animator);
}
