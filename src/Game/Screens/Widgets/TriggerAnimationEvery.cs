using System.Collections;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>Repeats an animation after pauses of random length.</summary>
public sealed class TriggerAnimationEvery : Component
{
    private readonly FrameRoutine animation = new();

    /// <summary>The shortest pause before the animation, in seconds.</summary>
    public float fromTime { get; init; }

    /// <summary>The longest pause before the animation, in seconds.</summary>
    public float toTime { get; init; }

    /// <summary>Seconds for the animation itself, before the next pause begins.</summary>
    public float animationWait { get; init; }

    public Animator? animator { get; init; }

    public string stateToPlay { get; init; } = "";

    protected override void OnEnable() => animation.Start(DoAnimation());

    protected override void Update() => animation.Step();

    private IEnumerator DoAnimation()
    {
        while (true)
        {
            // The pause goes on while the player is away.
            float pause = AnimRandom.Range(fromTime, toTime);
            for (float time = 0; time <= pause || !Host.Current.IsAttended; time += Host.Current.Clock.Delta)
            {
                yield return null;
            }

            animator?.Play(stateToPlay);
            for (float time = 0; time <= animationWait; time += Host.Current.Clock.Delta)
            {
                yield return null;
            }
        }
    }
}
