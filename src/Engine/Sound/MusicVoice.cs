using Raylib_cs;

namespace Corvella.Engine;

/// <summary>A playing piece of music, read from its file as it goes.</summary>
internal sealed class MusicVoice : SoundVoice
{
    private readonly Music music;
    private bool isStopped;

    public MusicVoice(SoundClip clip, bool loops, float pitch, float volume)
    {
        music = Raylib.LoadMusicStream(clip.Path);
        music.Looping = loops;
        Raylib.SetMusicPitch(music, pitch);
        Raylib.SetMusicVolume(music, volume);
        Raylib.PlayMusicStream(music);
    }

    /// <summary>Reads on; false when it has ended.</summary>
    public bool Update()
    {
        if (!isStopped)
        {
            Raylib.UpdateMusicStream(music);
        }

        return !isStopped && Raylib.IsMusicStreamPlaying(music);
    }

    public override void SetVolume(float volume)
    {
        if (!isStopped)
        {
            Raylib.SetMusicVolume(music, volume);
        }
    }

    public override void Stop() => isStopped = true;

    public void Unload()
    {
        isStopped = true;
        Raylib.UnloadMusicStream(music);
    }
}
