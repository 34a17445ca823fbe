using Raylib_cs;

namespace Corvella.Engine;

/// <summary>
/// Music, or the hum of a tool: read from its file as it goes, and from its end on to its start without a gap. While it
/// isn't heard it stands still.
/// </summary>
internal sealed class StreamVoice(SoundClip clip, bool loops, float pitch, float volume)
    : SoundVoice(volume, strength: 0, clip.IsStreamed ? MusicDyingTurns : GlideTurns)
{
    /// <summary>The old piece dies away while the next one begins.</summary>
    private const int MusicDyingTurns = 42;

    private Music? music;

    public override void Unload()
    {
        if (music is { } open)
        {
            Raylib.UnloadMusicStream(open);
            music = null;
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
        Music opened = Raylib.LoadMusicStream(clip.Path);
        opened.Looping = loops;
        Raylib.SetMusicPitch(opened, pitch);
        Raylib.PlayMusicStream(opened);
        return opened;
    }
}
