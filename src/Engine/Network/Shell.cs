namespace Corvella.Engine;

/// <summary>
/// The desktop round the game: its browser, its mail program and its clipboard. This one, of a game without a window,
/// only remembers what it was asked.
/// </summary>
public class Shell
{
    public virtual string Clipboard { get; set; } = "";

    /// <summary>The addresses that a game without a window would have opened.</summary>
    public List<string> Opened { get; } = [];

    /// <summary>Refuses anything but a safe web address: the desktop would as gladly start a program.</summary>
    /// <param name="address">The page's.</param>
    /// <param name="failed">Called when no browser opens, at once or some seconds later.</param>
    public void OpenPage(string? address, Action? failed = null)
    {
        if (WebAddress.IsSafe(address))
        {
            Open(new Uri(address!).AbsoluteUri, failed);
        }
        else
        {
            failed?.Invoke();
        }
    }

    /// <summary>Begins a mail in the player's mail program.</summary>
    public void OpenMail(string to, string subject, string body) =>
        Open(
            $"mailto:{Uri.EscapeDataString(to).Replace("%40", "@")}?"
                + WebAddress.Query([new("subject", subject), new("body", body)]),
            failed: null
        );

    protected virtual void Open(string address, Action? failed) => Opened.Add(address);
}
