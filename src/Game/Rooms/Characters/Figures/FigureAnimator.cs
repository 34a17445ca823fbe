using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>
/// Moves a figure's body. Each clip of its model is a flag: the figure makes the gesture whose flag is set, idles when
/// none is, and turns its head on top of that.
/// </summary>
public sealed class FigureAnimator(ClipPlayer clips, string idleState, float fadeDuration)
{
    private readonly List<string> flags = [];

    public SceneObject? head { get; } = clips.FindNode("head");

    /// <summary>The clip that is seen.</summary>
    public string state => clips.Current?.Name ?? "";

    /// <summary>The clip has just come round to its first pose.</summary>
    public bool isBetweenRounds =>
        clips.Current is { Duration: > 0 } clip
        && clips.Time >= clip.Duration
        && clips.Time % clip.Duration <= Host.Current.Clock.Delta;

    /// <summary>A flag that the model has no clip for is ignored.</summary>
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

    /// <summary>Turns the head from where the clip has put it; what lies behind counts as ahead, so the face stays in view.</summary>
    /// <param name="direction">In the figure's own space.</param>
    public void TurnHead(Vector3 direction, float weight)
    {
        float yaw = MathF.Atan2(direction.X, MathF.Abs(direction.Z));
        float pitch = -MathF.Atan2(direction.Y, float.Hypot(direction.X, direction.Z));
        head?.LocalRotation = Quaternion.CreateFromYawPitchRoll(yaw * weight, pitch * weight, 0) * head.LocalRotation;
    }
}
