using Raylib_cs;

namespace Corvella.Engine;

/// <summary>A playing effect: a copy of the decoded sound that shares its samples.</summary>
internal sealed class EffectVoice(SoundClip clip, bool loops, float pitch, float volume) : SoundVoice
{
    private Raylib_cs.Sound sound;
    private float volume = volume;
    private bool isStopped;

    public SoundClip Clip { get; } = clip;

    /// <summary>Not begun yet: the clip is still being decoded.</summary>
    public bool IsWaiting { get; private set; } = true;

    public void Begin(Raylib_cs.Sound original)
    {
        IsWaiting = false;
        sound = Raylib.LoadSoundAlias(original);
        Raylib.SetSoundPitch(sound, pitch);
        Raylib.SetSoundVolume(sound, volume);
        Raylib.PlaySound(sound);
    }

    /// <summary>False when it has ended.</summary>
    public bool Update()
    {
        if (isStopped || IsWaiting)
        {
            return !isStopped;
        }

        bool isPlaying = Raylib.IsSoundPlaying(sound);
        if (!isPlaying && loops)
        {
            Raylib.PlaySound(sound);
        }

        return isPlaying || loops;
    }

    public override void SetVolume(float volume)
    {
        this.volume = volume;
        if (!IsWaiting && !isStopped)
        {
            Raylib.SetSoundVolume(sound, volume);
        }
    }

    public override void Stop() => isStopped = true;

    public void Unload()
    {
        isStopped = true;
        if (!IsWaiting)
        {
            Raylib.StopSound(sound);
            Raylib.UnloadSoundAlias(sound);
            IsWaiting = true;
        }
    }
}
