using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>
/// Moves a figure's body. Each gesture is a clip of the model, and has a flag. The figure makes the gesture whose flag
/// was set last, or idles if no flag is set.
/// </summary>
public sealed class FigureAnimator(ClipPlayer clips, string idleState, float fadeDuration)
{
    private readonly List<string> flags = [];

    public SceneObject? head { get; } = clips.FindNode("head");

    /// <summary>The name of the current clip.</summary>
    public string state => clips.Current?.Name ?? "";

    /// <summary>Whether the repeating clip has just returned to its first pose.</summary>
    public bool isBetweenRounds
    {
        get
        {
            if (clips.Current is not { Duration: > 0 } clip)
            {
                return false;
            }

            bool isFirstRound = clips.Time < clip.Duration;
            float timeInRound = clips.Time % clip.Duration;
            return !isFirstRound && timeInRound <= Host.Current.Clock.Delta;
        }
    }

    /// <summary>Sets or clears the flag of a gesture. Ignores a gesture without a clip.</summary>
    public void SetBool(string name, bool value)
    {
        flags.Remove(name);
        if (value && clips.Model.FindClip(name) is not null)
        {
            flags.Add(name);
        }
    }

    /// <summary>Clears every flag and idles at once.</summary>
    public void Reset()
    {
        flags.Clear();
        clips.Play(idleState);
    }

    public void Advance(float seconds)
    {
        string wanted = flags is [.., var latest] ? latest : idleState;
        if (wanted != state)
        {
            clips.Play(wanted, fadeDuration);
        }

        clips.Advance(seconds);
    }

    /// <summary>Turns the head from the clip's pose. A target behind the figure is mirrored to the front.</summary>
    /// <param name="direction">The direction in the figure's own space.</param>
    public void TurnHead(Vector3 direction, float weight)
    {
        float yaw = MathF.Atan2(direction.X, MathF.Abs(direction.Z));
        float pitch = -MathF.Atan2(direction.Y, float.Hypot(direction.X, direction.Z));
        head?.LocalRotation = Quaternion.CreateFromYawPitchRoll(yaw * weight, pitch * weight, 0) * head.LocalRotation;
    }
}
