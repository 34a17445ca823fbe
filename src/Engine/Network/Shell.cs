namespace Corvella.Engine;

/// <summary>
/// The desktop's browser, mail program and clipboard. This base class, for a game without a window, opens nothing and
/// only lists the addresses.
/// </summary>
public class Shell
{
    public virtual string Clipboard { get; set; } = "";

    /// <summary>The addresses that a game without a window would have opened.</summary>
    public List<string> Opened { get; } = [];

    /// <summary>
    /// Opens a page in the player's browser. Fails if the address isn't a safe web address, since other addresses could
    /// start a program.
    /// </summary>
    /// <param name="failed">Called if no browser opens, at once or some seconds later.</param>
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

    /// <summary>Opens a new mail in the player's mail program.</summary>
    public void OpenMail(string to, string subject, string body)
    {
        // The @ of an address isn't escaped.
        string receiver = Uri.EscapeDataString(to).Replace("%40", "@");
        string query = WebAddress.Query([new("subject", subject), new("body", body)]);
        Open($"mailto:{receiver}?{query}", failed: null);
    }

    protected virtual void Open(string address, Action? failed) => Opened.Add(address);
}
