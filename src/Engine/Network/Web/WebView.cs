namespace Corvella.Engine;

/// <summary>
/// A web page over a part of the game's window. No call waits for it, and all that it tells arrives on the game's own
/// thread. Once it is disposed nothing of it is left, and it tells nothing more.
/// </summary>
public abstract class WebView : IDisposable
{
    public Action<string>? PageStarted { get; set; }

    public Action<string>? PageFinished { get; set; }

    /// <summary>The player has closed the page, or its browser has died.</summary>
    public Action? Closed { get; set; }

    /// <summary>The browser could not be started.</summary>
    public Action? Failed { get; set; }

    /// <summary>Where the page is now; empty until it has come up.</summary>
    public string Address { get; protected set; } = "";

    /// <summary>An address that isn't safe is not loaded.</summary>
    public void Load(string address)
    {
        if (WebAddress.IsSafe(address))
        {
            GoTo(address);
        }
    }

    public abstract void GoBack();

    /// <summary>Keeps the page over an area in pixels of the game's window; cheap when nothing has moved.</summary>
    public abstract void Place(Rect area);

    public abstract void BringToFront();

    /// <summary>Runs a script in the page and answers with its error, or null.</summary>
    public abstract void Evaluate(string script, Action<string?> done);

    public abstract void Dispose();

    protected abstract void GoTo(string address);
}
