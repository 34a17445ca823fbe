using Raylib_cs;

namespace Corvella.Engine;

/// <summary>
/// Music, or the hum of a tool: read from its file as it goes, and from its end on to its start without a gap. While it
/// isn't heard it stands still.
/// </summary>
internal sealed class StreamVoice(SoundClip clip, bool loops, float pitch, float volume, float from)
    : SoundVoice(volume, strength: 0, clip.IsStreamed ? MusicDyingTime : GlideTime)
{
    /// <summary>The old piece dies away while the next one begins.</summary>
    private const float MusicDyingTime = 0.7f;

    /// <summary>The library reads from it for as long as the music is open.</summary>
    private byte[] file = [];
    private Music? music;

    public override void Unload()
    {
        if (music is { } open)
        {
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

        Music open = music ??= Open();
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
