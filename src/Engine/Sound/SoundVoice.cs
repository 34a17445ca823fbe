using System.Diagnostics;

namespace Corvella.Engine;

/// <summary>One playing sound. Its strength never jumps, which would be heard as a click, but takes a few turns.</summary>
/// <param name="volume">How strong it is to be; 1 is as recorded.</param>
/// <param name="strength">How strong it starts: 0 for what has no beginning of its own.</param>
/// <param name="dyingTime">In how many seconds it dies away when it is stopped.</param>
internal abstract class SoundVoice(float volume, float strength, float dyingTime)
{
    /// <summary>A tenth of a second for a whole change of volume: at once for the ear, yet no click.</summary>
    public const int GlideTurns = 6;

    /// <summary>The same in seconds, for what is stopped.</summary>
    protected const float GlideTime = 0.1f;

    /// <summary>The sound library plays with so much of its strength what stands in the middle between the speakers.</summary>
    private const float ShareInMiddle = 0.6875f;

    private float volume = volume;
    private float strength = strength;
    private float loudest = volume;
    private double lastUpdate;
    private bool isStopped;

    /// <summary>What the sound library has to be told now.</summary>
    protected float LibraryVolume => strength / ShareInMiddle;

    /// <summary>In seconds.</summary>
    protected virtual double Now => Stopwatch.GetElapsedTime(0).TotalSeconds;

    public void SetVolume(float volume)
    {
        this.volume = volume;
        loudest = Math.Max(loudest, volume);
    }

    public void Stop() => isStopped = true;

    /// <summary>Called for each turn of the host; false when it has ended.</summary>
    public bool Update(bool isHushed)
    {
        float goal = isStopped || isHushed ? 0 : volume;
        double now = Now;
        float part = isStopped && !isHushed ? (float)(now - lastUpdate) / dyingTime : 1;
        float most = loudest * Math.Min(part, 1f / GlideTurns);
        lastUpdate = now;
        strength += Math.Clamp(goal - strength, -most, most);
        return !(isStopped && strength == 0) && PlayOn();
    }

    /// <summary>Gives back what it has taken of the device; a stream takes it again when it plays on.</summary>
    public abstract void Unload();

    /// <summary>False at the recording's end.</summary>
    protected abstract bool PlayOn();
}
