using System.Diagnostics;
using Raylib_cs;

namespace Corvella.Engine;

/// <summary>A playing piece of music, read from its file as it goes. Stopped, it dies away while the next one begins.</summary>
internal sealed class MusicVoice : SoundVoice
{
    private const float FadeTime = 0.7f;

    private readonly Music music;
    private float volume;
    private long? stopTime;

    public MusicVoice(SoundClip clip, bool loops, float pitch, float volume)
    {
        this.volume = volume;
        music = Raylib.LoadMusicStream(clip.Path);
        music.Looping = loops;
        Raylib.SetMusicPitch(music, pitch);
        Raylib.SetMusicVolume(music, volume);
        Raylib.PlayMusicStream(music);
    }

    /// <summary>Reads on; false when it has ended.</summary>
    public bool Update()
    {
        if (stopTime is { } stop)
        {
            float share = 1 - ((float)Stopwatch.GetElapsedTime(stop).TotalSeconds / FadeTime);
            if (share <= 0)
            {
                return false;
            }

            Raylib.SetMusicVolume(music, volume * share);
        }

        Raylib.UpdateMusicStream(music);
        return Raylib.IsMusicStreamPlaying(music);
    }

    public override void SetVolume(float volume)
    {
        // Its source may still hold it after its end.
        if (stopTime is null)
        {
            this.volume = volume;
            Raylib.SetMusicVolume(music, volume);
        }
    }

    public override void Stop() => stopTime ??= Stopwatch.GetTimestamp();

    public void Unload()
    {
        Stop();
        Raylib.UnloadMusicStream(music);
    }
}
