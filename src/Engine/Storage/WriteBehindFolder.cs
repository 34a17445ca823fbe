namespace Corvella.Engine;

/// <summary>
/// Brings files to another folder on a thread of its own, so that no frame waits for the disk, and keeps trying while
/// that folder refuses. Whoever reads finds what was written last, wherever it is by then.
/// </summary>
/// <remarks>
/// Nothing leaves before the game's step is over. The preferences hold a copy of every save, so a price and what it
/// bought reach the disk together or not at all.
/// </remarks>
public sealed class WriteBehindFolder : DataFolder, IDisposable
{
    private static readonly TimeSpan RetryAfter = TimeSpan.FromSeconds(1);

    private readonly DataFolder disk;
    private readonly Log log;
    private readonly Thread writer;
    private readonly AutoResetEvent work = new(false);
    private readonly Lock oneWriter = new();

    // The game's thread alone has these. No content means that the file was deleted.
    private readonly OrderedDictionary<string, byte[][]?> ofThisStep = [];
    private readonly Queue<(long Delivery, Action Saved)> listeners = [];
    private string? toldTrouble;

    // Both threads have these.
    private readonly Lock shared = new();
    private readonly OrderedDictionary<string, byte[][]?> latest = [];
    private readonly HashSet<string> unsaved = [];
    private readonly HashSet<string> goingFirst = [];
    private long deliveries;
    private long savedDeliveries;
    private volatile string? trouble;
    private volatile bool isClosed;

    public WriteBehindFolder(DataFolder disk, Log log)
    {
        this.disk = disk;
        this.log = log;
        writer = new Thread(KeepWriting) { Name = "Saves", IsBackground = true };
        writer.Start();
    }

    public override string? Trouble => trouble;

    /// <summary>
    /// How often the end may still try again, a tenth of a second later each time. Windows lets nobody replace a file that a
    /// scanner or a backup is reading; elsewhere a refusal is there to stay.
    /// </summary>
    public int LastTries { get; set; } = OperatingSystem.IsWindows() ? 20 : 0;

    public override bool Exists(string name) =>
        TryFindKnown(name, out byte[][]? content) ? content is not null : disk.Exists(name);

    public override byte[]? Read(string name)
    {
        if (!TryFindKnown(name, out byte[][]? content) && disk.Read(name) is { } found)
        {
            // Remembered, so that it can be put back if it vanishes.
            lock (shared)
            {
                latest[name] = content = [found];
            }
        }

        return content is null ? null : Join(content);
    }

    public override void Write(string name, ReadOnlySpan<byte> content) => ofThisStep[name] = [content.ToArray()];

    public override void WritePieces(string name, byte[][] pieces) => ofThisStep[name] = pieces;

    public override void Delete(string name) => ofThisStep[name] = null;

    public override void WhenSaved(Action saved) =>
        listeners.Enqueue((deliveries + (ofThisStep.Count > 0 ? 1 : 0), saved));

    public override void Finish()
    {
        Deliver();
        WriteUnsaved();
        for (; trouble is not null && LastTries > 0; LastTries--)
        {
            Thread.Sleep(100);
            WriteUnsaved();
        }

        TellTrouble();
    }

    public void Dispose()
    {
        if (!isClosed)
        {
            isClosed = true;
            work.Set();
            writer.Join();
            Finish();
            work.Dispose();
        }
    }

    protected internal override void EndStep()
    {
        while (listeners.TryPeek(out (long Delivery, Action Saved) next) && IsSaved(next.Delivery))
        {
            listeners.Dequeue().Saved();
        }

        Deliver();
        TellTrouble();
    }

    protected override void WriteFirst(string name, ReadOnlySpan<byte> content)
    {
        Write(name, content);
        lock (shared)
        {
            goingFirst.Add(name);
        }
    }

    private bool IsSaved(long delivery) => delivery <= Interlocked.Read(ref savedDeliveries);

    private bool TryFindKnown(string name, out byte[][]? content)
    {
        lock (shared)
        {
            return ofThisStep.TryGetValue(name, out content) || latest.TryGetValue(name, out content);
        }
    }

    /// <summary>Hands the files of this step to the writer, all at once.</summary>
    private void Deliver()
    {
        if (ofThisStep.Count == 0)
        {
            return;
        }

        lock (shared)
        {
            foreach ((string name, byte[][]? content) in ofThisStep)
            {
                latest[name] = content;
                unsaved.Add(name);
            }

            deliveries++;
        }

        ofThisStep.Clear();
        work.Set();
    }

    private void KeepWriting()
    {
        while (!isClosed)
        {
            WriteUnsaved();
            work.WaitOne(RetryAfter);
        }
    }

    private void WriteUnsaved()
    {
        lock (oneWriter)
        {
            string? refusal = RestoreFolder();
            if (refusal is null)
            {
                (long delivery, List<KeyValuePair<string, byte[][]?>> files) = TakeUnsaved();
                foreach ((string name, byte[][]? content) in files)
                {
                    // A file that is refused must not hold back the others.
                    refusal = WriteToDisk(name, content) ?? refusal;
                }

                if (refusal is null)
                {
                    Interlocked.Exchange(ref savedDeliveries, delivery);
                }
            }

            trouble = refusal;
        }
    }

    /// <summary>What is kept aside, then the rest as first met: the preferences come before the files that they mirror.</summary>
    private (long Delivery, List<KeyValuePair<string, byte[][]?>> Files) TakeUnsaved()
    {
        lock (shared)
        {
            return (
                deliveries,
                [
                    .. latest
                        .Where(file => unsaved.Remove(file.Key))
                        .OrderByDescending(file => goingFirst.Contains(file.Key)),
                ]
            );
        }
    }

    /// <summary>Files that have vanished, with their folder or alone, are written anew. Answers why the folder can't be had, or null.</summary>
    private string? RestoreFolder()
    {
        try
        {
            disk.Restore();
            List<string> vanished = KnownFiles().FindAll(name => !disk.Exists(name));
            lock (shared)
            {
                unsaved.UnionWith(vanished);
            }

            return null;
        }
        catch (Exception error)
        {
            return $"Nothing can be saved: {error.Message}";
        }
    }

    private List<string> KnownFiles()
    {
        lock (shared)
        {
            return [.. latest.Where(static file => file.Value is not null).Select(static file => file.Key)];
        }
    }

    /// <summary>Answers why the file wasn't taken, or null.</summary>
    private string? WriteToDisk(string name, byte[][]? content)
    {
        try
        {
            if (content is null)
            {
                disk.Delete(name);
            }
            else
            {
                disk.WritePieces(name, content);
            }

            return null;
        }
        catch (Exception error)
        {
            lock (shared)
            {
                unsaved.Add(name);
            }

            return $"{name} can't be saved: {error.Message}";
        }
    }

    /// <summary>On the game's own thread, since the log belongs to it; once for as long as the trouble lasts.</summary>
    private void TellTrouble()
    {
        string? now = trouble;
        if (now is not null && toldTrouble is null)
        {
            log.Error(now);
        }
        else if (now is null && toldTrouble is not null)
        {
            log.Info("Everything is saved again.");
        }

        toldTrouble = now;
    }
}
