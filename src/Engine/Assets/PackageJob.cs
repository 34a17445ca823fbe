namespace Corvella.Engine;

/// <summary>Downloads and unpacks a package. The caller repeats <see cref="Step"/> until it returns false.</summary>
public sealed class PackageJob
{
    private const float MaxDownloadSeconds = 300;

    private readonly PackageCache cache;
    private readonly string target;
    private HttpJob? download;
    private Task? unpacking;

    internal PackageJob(PackageCache cache, string address)
    {
        this.cache = cache;
        target = cache.FolderOf(address);
        if (Directory.Exists(target))
        {
            // The package was already downloaded.
            unpacking = Task.CompletedTask;
        }
        else if (Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && uri is { IsFile: true, IsUnc: false })
        {
            // The package is a file on this computer.
            unpacking = Task.Run(() => cache.Unpack(File.OpenRead(uri.LocalPath), target));
        }
        else
        {
            HttpCall call = new(address) { TimeLimit = MaxDownloadSeconds, SizeLimit = cache.SizeLimit };
            download = Host.Current.Network.Send(call);
        }
    }

    public float Progress { get; private set; }

    /// <summary>The folder with the package's files; null until they are unpacked, and after an error.</summary>
    public string? Folder { get; private set; }

    public string Error { get; private set; } = "";

    /// <summary>Continues the work. Returns whether there is still something to wait for.</summary>
    public bool Step()
    {
        if (download is not null)
        {
            CheckDownload(download);
        }

        if (unpacking is { IsCompleted: true })
        {
            Error = unpacking.Exception?.GetBaseException().Message ?? "";
            Folder = unpacking.IsFaulted ? null : target;
            unpacking = null;
        }

        return download is not null || unpacking is not null;
    }

    private void CheckDownload(HttpJob job)
    {
        Progress = job.Progress;
        if (!job.IsDone)
        {
            return;
        }

        download = null;
        Error = job.Error;
        if (job.Reply is { IsSuccess: true } reply)
        {
            unpacking = Task.Run(() => cache.Unpack(new MemoryStream(reply.Body), target));
        }
    }
}
