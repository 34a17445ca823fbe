using System.Diagnostics;

namespace Corvella.Engine;

/// <summary>The folder in which a browser keeps all it knows of one page. It goes with the page, or with the game.</summary>
internal sealed class BrowserProfile : IDisposable
{
    /// <summary>Waits for its input to end, as it does with the page and when the game is killed; the browser needs a moment to follow.</summary>
    private const string Janitor =
        """trap '' INT HUP TERM; read _; for pause in 1 2 4; do sleep $pause; rm -rf -- "$1"; done""";

    private readonly Process? janitor;

    public BrowserProfile()
    {
        if (!OperatingSystem.IsWindows())
        {
            janitor = Process.Start(
                new ProcessStartInfo("/bin/sh", ["-c", Janitor, "sh", Folder])
                {
                    RedirectStandardInput = true,
                    RedirectStandardOutput = true,
                    RedirectStandardError = true,
                }
            );
        }
    }

    public string Folder { get; } = Directory.CreateTempSubdirectory("corvella-page-").FullName;

    public void Dispose()
    {
        try
        {
            Directory.Delete(Folder, recursive: true);
        }
        catch (Exception error) when (DataFolder.IsRefusal(error))
        {
            // One of the browser's helpers still writes there; the janitor comes by again.
        }

        janitor?.StandardInput.Close();
        janitor?.Dispose();
    }
}
