using Corvella.Engine;

namespace Corvella.Persistence;

/// <summary>Where save files go, by plain names without a folder. The cloud sync puts layers of its own around it.</summary>
public class VxFileIO
{
    private static readonly HostSlot<VxFileIO> OfHost = new(static () => new VxFileIOLocal());

    /// <summary>The layer that all others write through.</summary>
    public static VxFileIO instance => OfHost.Value!;

    public virtual void Write(string path, string text) { }

    public virtual void Write(string path, byte[] bytes) { }

    public virtual string? ReadText(string path) => null;

    public virtual byte[]? Read(string path) => null;

    public virtual bool FileExists(string path) => false;

    public virtual Stream? FileReadStream(string path) => new MemoryStream(Read(path)!);
}
