namespace Corvella.Engine;

/// <summary>Where the game keeps its files. A file is always whole: the old content or the new one, never half of either.</summary>
public abstract class DataFolder
{
    /// <summary>Why what was written isn't reaching the disk; null while all is well.</summary>
    public virtual string? Trouble => null;

    /// <summary>Whether an error is the file system's way of saying no.</summary>
    public static bool IsRefusal(Exception error) => error is IOException or UnauthorizedAccessException;

    public abstract bool Exists(string name);

    /// <summary>The file's content, or null when there is no such file. One that is there but won't open is an error.</summary>
    public abstract byte[]? Read(string name);

    public abstract void Write(string name, ReadOnlySpan<byte> content);

    /// <summary>
    /// Writes a file that is too large to be put together in memory often: each such array soon costs a full collection.
    /// The pieces are kept as they are, so nobody may change them afterwards.
    /// </summary>
    public virtual void WritePieces(string name, byte[][] pieces) => Write(name, Join(pieces));

    public abstract void Delete(string name);

    /// <summary>
    /// Calls back, on the game's thread, once everything written so far is on the disk: late while the disk refuses, and
    /// not at all if the game ends first.
    /// </summary>
    public virtual void WhenSaved(Action saved) => saved();

    /// <summary>Returns when all is on the disk, or when the disk takes no more.</summary>
    public virtual void Finish() { }

    /// <summary>Makes the folder again if somebody has taken it away.</summary>
    public virtual void Restore() { }

    /// <summary>Keeps content beside the file that it is about to be lost from, under a free name, and returns that name.</summary>
    public string KeepAside(string name, ReadOnlySpan<byte> content, string reason = "unreadable")
    {
        string aside = $"{name}.{reason}";
        for (int i = 2; Exists(aside) && !Holds(aside, content); i++)
        {
            aside = $"{name}.{reason}{i}";
        }

        WriteFirst(aside, content);
        return aside;
    }

    /// <summary>The game is between two steps: what it has written belongs together.</summary>
    protected internal virtual void EndStep() { }

    /// <summary>For what must be on the disk before anything else of the same step is.</summary>
    protected virtual void WriteFirst(string name, ReadOnlySpan<byte> content) => Write(name, content);

    protected static byte[] Join(byte[][] pieces)
    {
        byte[] whole = new byte[pieces.Sum(static piece => piece.Length)];
        int length = 0;
        foreach (byte[] piece in pieces)
        {
            piece.CopyTo(whole, length);
            length += piece.Length;
        }

        return whole;
    }

    private bool Holds(string name, ReadOnlySpan<byte> content)
    {
        try
        {
            return content.SequenceEqual(Read(name));
        }
        catch (Exception error) when (IsRefusal(error))
        {
            return false;
        }
    }
}
