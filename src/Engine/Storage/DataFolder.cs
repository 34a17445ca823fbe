namespace Corvella.Engine;

/// <summary>Where the game keeps its files. A file is always whole: the old content or the new one, never half of either.</summary>
public abstract class DataFolder
{
    public abstract bool Exists(string name);

    /// <summary>The file's content, or null when there is no such file.</summary>
    public abstract byte[]? Read(string name);

    public abstract void Write(string name, ReadOnlySpan<byte> content);

    public abstract void Delete(string name);

    /// <summary>Keeps what can't be read beside its file, under a free name, and returns that name.</summary>
    public string KeepAside(string name, ReadOnlySpan<byte> content)
    {
        string aside = name + ".unreadable";
        for (int i = 2; Read(aside) is { } kept && !content.SequenceEqual(kept); i++)
        {
            aside = $"{name}.unreadable{i}";
        }

        Write(aside, content);
        return aside;
    }
}
