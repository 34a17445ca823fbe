namespace Corvella.Engine;

/// <summary>Files in a folder of the disk, each replaced as a whole.</summary>
public sealed class DiskFolder : DataFolder
{
    public DiskFolder(string path)
    {
        Path = System.IO.Path.GetFullPath(path);
        Directory.CreateDirectory(Path);
    }

    public string Path { get; }

    /// <summary>The user's usual place for an application's data.</summary>
    public static string UsualPath(string application) =>
        System.IO.Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.Create
            ),
            application
        );

    /// <summary>Keeps the folder for this process until disposed of; null when another process has it.</summary>
    public IDisposable? Claim()
    {
        try
        {
            return new FileStream(PathOf("in-use"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException)
        {
            return null;
        }
    }

    public override bool Exists(string name) => File.Exists(PathOf(name));

    public override byte[]? Read(string name)
    {
        try
        {
            return File.ReadAllBytes(PathOf(name));
        }
        catch (FileNotFoundException)
        {
            return null;
        }
    }

    public override void Write(string name, ReadOnlySpan<byte> content)
    {
        string target = PathOf(name);
        string fresh = target + ".new";
        using (FileStream stream = new(fresh, FileMode.Create, FileAccess.Write))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }

        File.Move(fresh, target, overwrite: true);
    }

    public override void Delete(string name) => File.Delete(PathOf(name));

    private string PathOf(string name) => System.IO.Path.Combine(Path, name);
}
