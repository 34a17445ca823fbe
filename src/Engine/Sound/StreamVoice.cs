using Raylib_cs;

namespace Corvella.Engine;

/// <summary>
/// Plays music, or a sound that repeats without a gap, such as the hum of a tool. The file is decoded piece by piece.
/// While the volume is 0, the sound is paused.
/// </summary>
internal sealed class StreamVoice(SoundClip clip, bool loops, float pitch, float volume, float from)
    : SoundVoice(volume, strength: 0, clip.IsStreamed ? MusicDyingTime : GlideTime)
{
    /// <summary>Seconds that stopped music takes to fade out, while the next music begins.</summary>
    private const float MusicDyingTime = 0.7f;

    /// <summary>The file's content. The sound library reads from this array while the music is open.</summary>
    private byte[] file = [];
    private Music? music;

    public override void Unload()
    {
        if (music is { } open)
        {
            // The next call of Open continues here.
            from = Raylib.GetMusicTimePlayed(open);
            Raylib.UnloadMusicStream(open);
            music = null;
            file = [];
        }
    }

    protected override bool PlayOn()
    {
        if (LibraryVolume == 0)
        {
            if (music is { } silent)
            {
                Raylib.PauseMusicStream(silent);
            }

            return true;
        }

        music ??= Open();
        Music open = music.Value;
        Raylib.ResumeMusicStream(open);
        Raylib.SetMusicVolume(open, LibraryVolume);
        Raylib.UpdateMusicStream(open);
        return Raylib.IsMusicStreamPlaying(open);
    }

    private Music Open()
    {
        file = clip.ReadFile();
        Music opened = Raylib.LoadMusicStreamFromMemory(SoundClip.FileType, file);
        opened.Looping = loops;
        Raylib.SetMusicPitch(opened, pitch);
        Raylib.PlayMusicStream(opened);
        if (from > 0)
        {
            Raylib.SeekMusicStream(opened, from);
        }

        return opened;
    }
}
