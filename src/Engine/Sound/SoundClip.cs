namespace Corvella.Engine;

/// <summary>A recorded sound or piece of music in an Ogg Vorbis file.</summary>
public sealed class SoundClip(string path)
{
    private float? length;

    public string Path { get; } = path;

    /// <summary>Read bit by bit while it plays, as music should be; others are decoded once and kept.</summary>
    public bool IsStreamed { get; init; }

    /// <summary>In seconds, known without decoding.</summary>
    public float Length => length ??= OggLength.Read(Path);
}
