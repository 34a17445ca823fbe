namespace Corvella.Engine;

/// <summary>Shows web pages over the game's window. This base class, for a game without a window, shows none.</summary>
public class Browser
{
    /// <summary>Opens a page. Returns null if there is no browser, or if the address isn't safe.</summary>
    /// <param name="address">The address of the first page.</param>
    /// <param name="area">The page's area in the game's window, in pixels from the lower left.</param>
    /// <param name="program">
    /// The browser's file name without a path. If null, one of the usual browsers is used.
    /// </param>
    public WebView? Open(string? address, Rect area, string? program = null) =>
        WebAddress.IsSafe(address) ? Start(address!, area, program) : null;

    protected virtual WebView? Start(string address, Rect area, string? program) => null;
}
