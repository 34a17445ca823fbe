using Raylib_cs;

namespace Corvella.Engine;

/// <summary>A playing sound effect. All effects of a clip share its decoded samples.</summary>
internal sealed class EffectVoice(SoundClip clip, float pitch, float volume)
    : SoundVoice(volume, strength: volume, GlideTime)
{
    private Raylib_cs.Sound? sound;

    public SoundClip Clip => clip;

    /// <summary>Whether the effect hasn't begun yet, because its clip is still being decoded.</summary>
    public bool IsWaiting => sound is null;

    public void Begin(Raylib_cs.Sound original)
    {
        Raylib_cs.Sound copy = Raylib.LoadSoundAlias(original);
        sound = copy;
        Raylib.SetSoundPitch(copy, pitch);
        Raylib.SetSoundVolume(copy, LibraryVolume);
        Raylib.PlaySound(copy);
    }

    public override void Unload()
    {
        if (sound is { } begun)
        {
            Raylib.StopSound(begun);
            Raylib.UnloadSoundAlias(begun);
            sound = null;
        }
    }

    protected override bool PlayOn()
    {
        if (sound is not { } begun)
        {
            return true;
        }

        Raylib.SetSoundVolume(begun, LibraryVolume);
        return Raylib.IsSoundPlaying(begun);
    }
}
