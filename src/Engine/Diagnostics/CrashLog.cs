using System.Text;

namespace Corvella.Engine;

/// <summary>Leaves a trace in the data folder of what ended the game: who starts it from a desktop sees no console.</summary>
public static class CrashLog
{
    public const string FileName = "crash.log";

    private const int MostBytes = 64 * 1024;
    private const int LinesBefore = 20;

    /// <summary>Adds the error and the last lines of the log; the oldest reports make room.</summary>
    public static void Write(DataFolder data, Log log, Exception error)
    {
        IEnumerable<string> lines = log
            .Recent.TakeLast(LinesBefore)
            .Select(static entry => $"{entry.Level}: {entry.Text}");
        string build = $"{Machine.AppBuild} on {Machine.OperatingSystem}";
        string report = $"--- {DateTime.UtcNow:u}, {build}\n{string.Join('\n', lines)}\n{error}\n";
        byte[] all = [.. Earlier(data), .. Encoding.UTF8.GetBytes(report)];
        data.Write(FileName, all.AsSpan(Math.Max(0, all.Length - MostBytes)));
    }

    private static byte[] Earlier(DataFolder data)
    {
        try
        {
            return data.Read(FileName) ?? [];
        }
        catch (Exception error) when (DataFolder.IsRefusal(error))
        {
            return [];
        }
    }
}
