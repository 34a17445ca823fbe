namespace Corvella.Engine;

/// <summary>Shows pages in a browser of the Chromium family that is installed on this machine.</summary>
/// <param name="host">The game's host. The pages' events arrive on its thread.</param>
/// <param name="toDesktop">
/// Converts an area of the game's window to an area of the desktop, from the upper left.
/// </param>
internal sealed class InstalledBrowser(Host host, Func<Rect, Rect> toDesktop) : Browser, IDisposable
{
    private static readonly string[] UsualNames =
    [
        "chromium",
        "chromium-browser",
        "google-chrome",
        "google-chrome-stable",
        "microsoft-edge",
        "brave-browser",
    ];

    private static readonly string[] UsualPaths =
    [
        @"%ProgramFiles%\Google\Chrome\Application\chrome.exe",
        @"%ProgramFiles(x86)%\Microsoft\Edge\Application\msedge.exe",
        "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome",
        "/Applications/Chromium.app/Contents/MacOS/Chromium",
    ];

    private readonly List<BrowserWindow> windows = [];

    /// <summary>Closes all pages and waits for their end, so that none outlives the game.</summary>
    public void Dispose()
    {
        windows.ForEach(static window => window.Dispose());
        Task.WaitAll([.. windows.Select(static window => window.Life)], TimeSpan.FromSeconds(5));
    }

    protected override WebView? Start(string address, Rect area, string? program)
    {
        if (Find(program) is not { } found)
        {
            return null;
        }

        windows.RemoveAll(static window => window.Life.IsCompleted);
        windows.Add(new BrowserWindow(host, found, address, area, toDesktop));
        return windows[^1];
    }

    /// <summary>
    /// Returns the path of a browser, or null. The program's name mustn't contain a path: it comes from a file that
    /// players may get from others, and a path could start any program.
    /// </summary>
    private static string? Find(string? program)
    {
        if (program != Path.GetFileName(program))
        {
            return null;
        }

        string[] folders = (Environment.GetEnvironmentVariable("PATH") ?? "").Split(
            Path.PathSeparator,
            StringSplitOptions.RemoveEmptyEntries
        );
        string[] names = program is null ? UsualNames : [program];
        return names
            .SelectMany(name => folders.Select(folder => Path.Combine(folder, name)))
            .Concat(program is null ? UsualPaths.Select(Environment.ExpandEnvironmentVariables) : [])
            .FirstOrDefault(static path => Path.IsPathRooted(path) && File.Exists(path));
    }
}
