namespace Corvella.Engine;

/// <summary>
/// A web page over a part of the game's window. No call waits for the page, and its events arrive on the game's thread.
/// After the page is disposed of, there are no more events.
/// </summary>
public abstract class WebView : IDisposable
{
    public Action<string>? PageStarted { get; set; }

    public Action<string>? PageFinished { get; set; }

    /// <summary>Called when the player has closed the page, or its browser has crashed.</summary>
    public Action? Closed { get; set; }

    /// <summary>Called when the browser couldn't be started.</summary>
    public Action? Failed { get; set; }

    /// <summary>The current address; empty until the first page has appeared.</summary>
    public string Address { get; protected set; } = "";

    /// <summary>Loads an address, if it is safe.</summary>
    public void Load(string address)
    {
        if (WebAddress.IsSafe(address))
        {
            GoTo(address);
        }
    }

    public abstract void GoBack();

    /// <summary>Moves the page over an area of the game's window, in pixels. May be called in each step.</summary>
    public abstract void Place(Rect area);

    public abstract void BringToFront();

    /// <summary>Runs a script in the page, and calls back with the script's error, or null.</summary>
    public abstract void Evaluate(string script, Action<string?> done);

    public abstract void Dispose();

    protected abstract void GoTo(string address);
}
