namespace Corvella.Engine;

/// <summary>The game's text log. It also keeps the last lines, for crash reports and tests.</summary>
public sealed class Log(Action<LogEntry>? writer = null)
{
    private const int MaxRecent = 1000;

    private readonly Queue<LogEntry> recent = new();

    /// <summary>The last thousand lines.</summary>
    public IReadOnlyCollection<LogEntry> Recent => recent;

    public void Info(string text) => Write(new LogEntry(LogLevel.Info, text));

    public void Warning(string text) => Write(new LogEntry(LogLevel.Warning, text));

    public void Error(string text) => Write(new LogEntry(LogLevel.Error, text));

    public void Write(LogEntry entry)
    {
        recent.Enqueue(entry);
        if (recent.Count > MaxRecent)
        {
            recent.Dequeue();
        }

        writer?.Invoke(entry);
    }
}
