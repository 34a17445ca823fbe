namespace Corvella.Engine;

/// <summary>One playing sound.</summary>
internal abstract class SoundVoice
{
    public abstract void SetVolume(float volume);

    public abstract void Stop();
}
