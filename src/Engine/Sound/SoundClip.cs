namespace Corvella.Engine;

/// <summary>A recorded sound or piece of music in an Ogg Vorbis file.</summary>
public sealed class SoundClip(string path)
{
    internal const string FileType = ".ogg";

    private float? length;

    public string Path { get; } = path;

    /// <summary>Read bit by bit while it plays, as music should be; others are decoded once and kept.</summary>
    public bool IsStreamed { get; init; }

    /// <summary>In seconds, known without decoding.</summary>
    public float Length => length ??= OggLength.Read(Path);

    /// <summary>
    /// The whole file, or nothing where it can't be read; it keeps its place in memory for as long as it is referred to.
    /// Given its path, the sound library would miss it on Windows in a folder named in another alphabet.
    /// </summary>
    internal byte[] ReadFile()
    {
        try
        {
            using FileStream file = File.OpenRead(Path);
            byte[] content = GC.AllocateUninitializedArray<byte>((int)file.Length, pinned: true);
            file.ReadExactly(content);
            return content;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            return [];
        }
    }
}
