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

    /// <summary>False for anything but a safe web address: the desktop would as gladly start a program.</summary>
    public bool OpenPage(string? address) => WebAddress.IsSafe(address) && Open(new Uri(address!).AbsoluteUri);

    /// <summary>Begins a mail in the player's mail program.</summary>
    public bool OpenMail(string to, string subject, string body) =>
        Open(
            $"mailto:{Uri.EscapeDataString(to).Replace("%40", "@")}?"
                + WebAddress.Query([new("subject", subject), new("body", body)])
        );

    protected virtual bool Open(string address)
    {
        Opened.Add(address);
        return true;
    }
}
