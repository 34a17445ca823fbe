namespace Corvella.Engine;

/// <summary>A recorded sound or piece of music in an Ogg Vorbis file.</summary>
public sealed class SoundClip(string path)
{
    internal const string FileType = ".ogg";

    private float? length;

    public string Path { get; } = path;

    /// <summary>Whether the clip is decoded while it plays, like music. Others are decoded once and kept.</summary>
    public bool IsStreamed { get; init; }

    /// <summary>The length in seconds. Reading it doesn't decode the clip.</summary>
    public float Length => length ??= OggLength.Read(Path);

    /// <summary>
    /// Returns the whole file, or an empty array if it can't be read. The array is pinned, so that the sound library
    /// can read from it. The library can't open the file itself: on Windows, it doesn't find folders with names in
    /// other alphabets.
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
        catch (Exception error) when (DataFolder.IsFileError(error))
        {
            return [];
        }
    }
}
