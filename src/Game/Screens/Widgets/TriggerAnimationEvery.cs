using System.Collections;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>Plays a movement again and again with pauses of changing length, to catch the eye.</summary>
public sealed class TriggerAnimationEvery : Component
{
    private readonly FrameRoutine animation = new();

    /// <summary>The shortest and the longest pause before the movement, in seconds.</summary>
    public float fromTime { get; init; }

    public float toTime { get; init; }

    /// <summary>Seconds left to the movement before the next pause begins.</summary>
    public float animationWait { get; init; }

    public Animator? animator { get; init; }

    public string stateToPlay { get; init; } = "";

    protected override void OnEnable() => animation.Start(DoAnimation());

    protected override void Update() => animation.Step();

    private IEnumerator DoAnimation()
    {
        while (true)
        {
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
