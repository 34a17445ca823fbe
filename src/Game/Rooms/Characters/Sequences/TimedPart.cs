namespace Corvella.Rooms;

/// <summary>A part that does something when it begins, and may undo it when its time is over.</summary>
public abstract class TimedPart : IAnimationPart
{
    public float duration { get; set; }

    /// <summary>Seconds since it began.</summary>
    public float time { get; private set; }

    public bool isAnimationActive { get; private set; }

    public void ResetAnimationState() => (isAnimationActive, time) = (false, 0);

    public void StartAnimation(CharacterAvatar avatar)
    {
        (isAnimationActive, time) = (true, 0);
        Begin(avatar);
    }

    public float Update(float deltaTime, CharacterAvatar avatar)
    {
        if (!isAnimationActive)
        {
            return deltaTime;
        }

        time += deltaTime;
        if (time < duration)
        {
            return 0;
        }

        End(avatar);
        isAnimationActive = false;

        // A negative duration must not leave more time than came in.
        return Math.Min(time - duration, deltaTime);
    }

    protected abstract void Begin(CharacterAvatar avatar);

    protected virtual void End(CharacterAvatar avatar) { }
}
