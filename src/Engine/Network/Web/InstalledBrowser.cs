namespace Corvella.Engine;

/// <summary>Shows pages in a browser of the Chromium family that is installed on this machine.</summary>
/// <param name="host">Whose thread hears of the pages.</param>
/// <param name="toDesktop">Where an area of the game's window lies on the desktop, from its upper left.</param>
internal sealed class InstalledBrowser(Host host, Func<Rect, Rect> toDesktop) : Browser, IDisposable
{
    private static readonly string[] OnThePath =
    [
        "chromium",
        "chromium-browser",
        "google-chrome",
        "google-chrome-stable",
        "microsoft-edge",
        "brave-browser",
    ];

    private static readonly string[] Elsewhere =
    [
        @"%ProgramFiles%\Google\Chrome\Application\chrome.exe",
        @"%ProgramFiles(x86)%\Microsoft\Edge\Application\msedge.exe",
        "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome",
        "/Applications/Chromium.app/Contents/MacOS/Chromium",
    ];

    private readonly List<BrowserWindow> windows = [];

    /// <summary>Waits until the last page has gone, so that none outlives the game.</summary>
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

    /// <summary>Takes no path: the name comes from a file that people get from others, and a path could start anything.</summary>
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
        string[] names = program is null ? OnThePath : [program];
        return names
            .SelectMany(name => folders.Select(folder => Path.Combine(folder, name)))
            .Concat(program is null ? Elsewhere.Select(Environment.ExpandEnvironmentVariables) : [])
            .FirstOrDefault(static path => Path.IsPathRooted(path) && File.Exists(path));
    }
}
