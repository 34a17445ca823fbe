using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Logging.Console;

namespace Corvella.Server;

/// <summary>
/// Writes the log: one line for each thing, and once a minute. So whoever makes the server stumble on and on neither fills the
/// disk nor hides another fault.
/// </summary>
public sealed class LogLines(TimeProvider clock) : ConsoleFormatter(nameof(LogLines))
{
    private const int MostInAMinute = 10;

    private readonly HashSet<(string, int, string)> told = [];
    private DateTimeOffset minute;

    public override void Write<TState>(in LogEntry<TState> entry, IExternalScopeProvider? scopes, TextWriter log)
    {
        DateTimeOffset now = clock.GetUtcNow();
        string fault = WithOurFrames(entry.Exception);
        if (IsNew((entry.Category, entry.EventId.Id, fault), now))
        {
            string text = entry.Formatter(entry.State, entry.Exception);
            log.WriteLine($"{now:u} {entry.LogLevel}: {text} {fault}".ReplaceLineEndings(" "));
        }
    }

    /// <summary>Of all the calls that led to a fault, those in the server's own code say where to look.</summary>
    private static string WithOurFrames(Exception? fault) =>
        string.Join(
            '\n',
            $"{fault}".Split('\n').Where(static line => !line.StartsWith("   at ") || line.Contains(" Corvella."))
        );

    private bool IsNew((string Category, int Event, string Fault) thing, DateTimeOffset now)
    {
        lock (told)
        {
            if ((now - minute).Duration() >= TimeSpan.FromMinutes(1))
            {
                minute = now;
                told.Clear();
            }

            return told.Count < MostInAMinute && told.Add(thing);
        }
    }
}
