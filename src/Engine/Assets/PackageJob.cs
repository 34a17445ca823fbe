namespace Corvella.Engine;

/// <summary>A package on its way into the cache. Whoever wants it calls <see cref="Step"/> until that says no more.</summary>
public sealed class PackageJob
{
    private const float SecondsForDownload = 300;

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
            unpacking = Task.CompletedTask;
        }
        else if (Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && uri is { IsFile: true, IsUnc: false })
        {
            unpacking = Task.Run(() => cache.Unpack(File.OpenRead(uri.LocalPath), target));
        }
        else
        {
            HttpCall call = new(address) { TimeLimit = SecondsForDownload, SizeLimit = cache.SizeLimit };
            download = Host.Current.Network.Send(call);
        }
    }

    public float Progress { get; private set; }

    /// <summary>Where the package's files are; null while they aren't, and after an error.</summary>
    public string? Folder { get; private set; }

    public string Error { get; private set; } = "";

    /// <summary>True while there is more to wait for.</summary>
    public bool Step()
    {
        if (download is not null)
        {
            Follow(download);
        }

        if (unpacking is { IsCompleted: true })
        {
            Error = unpacking.Exception?.GetBaseException().Message ?? "";
            Folder = unpacking.IsFaulted ? null : target;
            unpacking = null;
        }

        return download is not null || unpacking is not null;
    }

    private void Follow(HttpJob job)
    {
        Progress = job.Progress;
        if (!job.IsDone)
        {
            return;
        }

        (download, Error) = (null, job.Error);
        if (job.Reply is { IsSuccess: true } reply)
        {
            unpacking = Task.Run(() => cache.Unpack(new MemoryStream(reply.Body), target));
        }
    }
}
