namespace Corvella.Rooms;

/// <summary>A part that acts only at its beginning and its end.</summary>
public abstract class TimedPart : IAnimationPart
{
    public float duration { get; set; }

    /// <summary>Seconds since the part began.</summary>
    public float time { get; private set; }

    public bool isAnimationActive { get; private set; }

    public void ResetAnimationState()
    {
        isAnimationActive = false;
        time = 0;
    }

    public void StartAnimation(CharacterAvatar avatar)
    {
        isAnimationActive = true;
        time = 0;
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

        // A negative duration would leave more time than the step had.
        return Math.Min(time - duration, deltaTime);
    }

    protected abstract void Begin(CharacterAvatar avatar);

    protected virtual void End(CharacterAvatar avatar) { }
}
