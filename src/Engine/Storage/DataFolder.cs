namespace Corvella.Engine;

/// <summary>Where the game keeps its files. A file is always whole: the old content or the new one, never half of either.</summary>
public abstract class DataFolder
{
    public abstract bool Exists(string name);

    /// <summary>The file's content, or null when there is no such file.</summary>
    public abstract byte[]? Read(string name);

    public abstract void Write(string name, ReadOnlySpan<byte> content);

    public abstract void Delete(string name);
}
