namespace Corvella.Engine;

/// <summary>
/// Brings files to another folder on a thread of its own, so that no frame waits for the disk. Whoever reads finds
/// what was written last, wherever it is by then.
/// </summary>
public sealed class WriteBehindFolder(DataFolder disk, Log log) : DataFolder, IDisposable
{
    private readonly OrderedDictionary<string, byte[]> waiting = [];
    private (string Name, byte[] Content)? current;
    private Task writing = Task.CompletedTask;
    private bool isWriting;
    private string? failure;

    public override bool Exists(string name) => Read(name) is not null;

    public override byte[]? Read(string name)
    {
        lock (waiting)
        {
            if (waiting.TryGetValue(name, out byte[]? content))
            {
                return [.. content];
            }

            if (current?.Name == name)
            {
                return [.. current.Value.Content];
            }
        }

        return disk.Read(name);
    }

    public override void Write(string name, ReadOnlySpan<byte> content)
    {
        byte[] kept = content.ToArray();
        TellFailure();
        lock (waiting)
        {
            waiting[name] = kept;
        }

        Start();
    }

    public override void Delete(string name)
    {
        Finish();
        disk.Delete(name);
    }

    /// <summary>Returns when all is on the disk, or when the disk takes no more.</summary>
    public void Finish()
    {
        writing.Wait();
        TellFailure();
    }

    public void Dispose()
    {
        // Once more for what the disk refused the first time.
        Start();
        Finish();
    }

    private void Start()
    {
        lock (waiting)
        {
            if (!isWriting && waiting.Count > 0)
            {
                isWriting = true;
                writing = Task.Run(WriteWaiting);
            }
        }
    }

    private void WriteWaiting()
    {
        while (TakeNext() is { } next)
        {
            try
            {
                disk.Write(next.Name, next.Content);
            }
            catch (Exception error)
            {
                GiveBack(next, $"{next.Name} can't be saved: {error.Message}");
                return;
            }
        }
    }

    private (string Name, byte[] Content)? TakeNext()
    {
        lock (waiting)
        {
            current = waiting.Count > 0 ? (waiting.GetAt(0).Key, waiting.GetAt(0).Value) : null;
            isWriting = current is not null;
            if (isWriting)
            {
                waiting.RemoveAt(0);
            }

            return current;
        }
    }

    /// <summary>The next write tries again, unless it brings something newer.</summary>
    private void GiveBack((string Name, byte[] Content) unwritten, string reason)
    {
        lock (waiting)
        {
            if (!waiting.ContainsKey(unwritten.Name))
            {
                waiting.Insert(0, unwritten.Name, unwritten.Content);
            }

            current = null;
            isWriting = false;
            failure = reason;
        }
    }

    /// <summary>On the game's own thread, since the log belongs to it.</summary>
    private void TellFailure()
    {
        if (Interlocked.Exchange(ref failure, null) is { } reason)
        {
            log.Error(reason);
        }
    }
}
