using Corvella.Engine;

namespace Corvella;

/// <summary>The folder with the player's progress, held by this game alone for as long as it runs.</summary>
public sealed class ProgressFolder : IDisposable
{
    private readonly IDisposable claim;

    private ProgressFolder(DiskFolder disk, IDisposable claim, Log log)
    {
        this.claim = claim;
        Path = disk.Path;
        Files = new WriteBehindFolder(disk, log);
    }

    public string Path { get; }

    public WriteBehindFolder Files { get; }

    /// <summary>Null, with the reason in a player's words, when playing would put the progress at risk.</summary>
    public static ProgressFolder? Open(string path, Log log, out string refusal)
    {
        try
        {
            DiskFolder disk = new(path);
            ReadOneCopy(disk);

            // Two games would save over each other's progress.
            refusal = "Corvella is already open. Please go on in its other window.";
            return Claim(disk) is { } claim ? new ProgressFolder(disk, claim, log) : null;
        }
        catch (Exception error) when (DataFolder.IsRefusal(error) || error is ArgumentException)
        {
            log.Error(error.Message);
            refusal =
                $"Corvella can't keep your progress in {path}.\n\nPlease make that folder writable, or free some space, and start again.";
            return null;
        }
    }

    public void Dispose()
    {
        Files.Dispose();
        claim.Dispose();
    }

    /// <summary>A game that was closed a moment ago may still be saying goodbye to its server.</summary>
    private static IDisposable? Claim(DiskFolder disk)
    {
        const int Tries = 25;
        IDisposable? claim = disk.Claim();
        for (int i = 1; i < Tries && claim is null; i++)
        {
            Thread.Sleep(100);
            claim = disk.Claim();
        }

        return claim;
    }

    /// <summary>One copy that opens is enough. With none, the player would be taken for a new one.</summary>
    private static void ReadOneCopy(DiskFolder disk)
    {
        try
        {
            if (disk.Read(Preferences.FileName) is not null)
            {
                return;
            }
        }
        catch (Exception error) when (DataFolder.IsRefusal(error) && disk.Exists("player.bytes"))
        {
            // Then it depends on the files.
        }

        foreach (string file in Directory.EnumerateFiles(disk.Path, "*.bytes"))
        {
            _ = disk.Read(System.IO.Path.GetFileName(file));
        }
    }
}
