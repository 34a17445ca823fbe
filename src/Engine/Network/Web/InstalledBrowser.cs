namespace Corvella.Engine;

/// <summary>Shows pages in a browser of the Chromium family that is installed on this machine.</summary>
/// <param name="host">The game's host. The pages' events arrive on its thread.</param>
/// <param name="toDesktop">
/// Converts an area of the window to coordinates of the desktop, where y increases downwards.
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
        Task.WaitAll([.. windows.Select(static window => window.Completion)], TimeSpan.FromSeconds(5));
    }

    protected override WebView? Start(string address, Rect area, string? program)
    {
        if (Find(program) is not { } path)
        {
            return null;
        }

        windows.RemoveAll(static window => window.Completion.IsCompleted);
        BrowserWindow window = new(host, path, address, area, toDesktop);
        windows.Add(window);
        return window;
    }

    /// <summary>
    /// Returns the path of this program or, if the name is null, of a usual browser. Returns null if there is none. The
    /// name comes from a file that others may have written, so it must not contain a path.
    /// </summary>
    private static string? Find(string? program)
    {
        bool containsPath = program != Path.GetFileName(program);
        if (containsPath)
        {
            return null;
        }

        string[] folders = (Environment.GetEnvironmentVariable("PATH") ?? "").Split(
            Path.PathSeparator,
            StringSplitOptions.RemoveEmptyEntries
        );
        string[] names = program is null ? UsualNames : [program];
        IEnumerable<string> pathsInFolders = names.SelectMany(name => folders.Select(f => Path.Combine(f, name)));
        IEnumerable<string> otherPaths = program is null
            ? UsualPaths.Select(Environment.ExpandEnvironmentVariables)
            : [];
        return pathsInFolders
            .Concat(otherPaths)
            .FirstOrDefault(static path => Path.IsPathRooted(path) && File.Exists(path));
    }
}
