namespace Corvella.Engine;

/// <summary>Shows web pages as part of the game. This one, of a game without a window, can't.</summary>
public class Browser
{
    /// <summary>Null where there is no browser to do it, and for an address that isn't safe.</summary>
    /// <param name="address">The first page.</param>
    /// <param name="area">Pixels of the game's window, from its lower left.</param>
    /// <param name="program">The name, without a path, of the browser to use; one of the usual ones if null.</param>
    public WebView? Open(string? address, Rect area, string? program = null) =>
        WebAddress.IsSafe(address) ? Start(address!, area, program) : null;

    protected virtual WebView? Start(string address, Rect area, string? program) => null;
}
