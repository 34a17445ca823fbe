using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Logging.Console;

namespace Corvella.Server;

/// <summary>
/// Writes each message on one line, and repeats it at most once a minute. Otherwise, callers could fill the disk by
/// causing the same fault again and again.
/// </summary>
public sealed class LogLines(TimeProvider clock) : ConsoleFormatter(nameof(LogLines))
{
    private const int MaxMessagesPerMinute = 10;

    private readonly HashSet<(string, int, string)> writtenMessages = [];
    private DateTimeOffset startOfMinute;

    public override void Write<TState>(in LogEntry<TState> entry, IExternalScopeProvider? scopes, TextWriter log)
    {
        DateTimeOffset now = clock.GetUtcNow();
        string fault = WithOurFrames(entry.Exception);
        bool isNew = TryRemember((entry.Category, entry.EventId.Id, fault), now);
        if (isNew)
        {
            string text = entry.Formatter(entry.State, entry.Exception);
            log.WriteLine($"{now:u} {entry.LogLevel}: {text} {fault}".ReplaceLineEndings(" "));
        }
    }

    /// <summary>
    /// Returns an exception's text with only those lines of the stack trace that are in our own code.
    /// </summary>
    private static string WithOurFrames(Exception? fault)
    {
        string[] lines = $"{fault}".Split('\n');
        return string.Join('\n', lines.Where(static line => !IsFrame(line) || line.Contains(" Corvella.")));

        static bool IsFrame(string line) => line.StartsWith("   at ");
    }

    /// <summary>Returns false for a repeated message, and for too many messages.</summary>
    private bool TryRemember((string Category, int Event, string Fault) message, DateTimeOffset now)
    {
        lock (writtenMessages)
        {
            // The clock can be set back.
            TimeSpan absoluteDifference = (now - startOfMinute).Duration();
            if (absoluteDifference >= TimeSpan.FromMinutes(1))
            {
                startOfMinute = now;
                writtenMessages.Clear();
            }

            return writtenMessages.Count < MaxMessagesPerMinute && writtenMessages.Add(message);
        }
    }
}
